#pragma once

#include "customDisplayObjects/Clip.h"

#include <string>

namespace quenbrook {

class WebView;
struct WebViewEvent;

// A web page over the game, with a frame of layout around it: a child "btn_close" closes it. There is one;
// the next one closes it.
class WebWindow : public Disposable {
public:
    // None when it is closed.
    static WebWindow* getInstance();

    explicit WebWindow(Ref<Clip> content = {}, std::string link = "", Callback<> onCloseCallback = {});

    void show();
    void hide();

protected:
    void onMade() override;
    ~WebWindow() override;

    virtual void onURLChange(const std::string& url) {}
    virtual void onStageResize() { center(); }
    virtual void center();
    virtual void addCloseBtnToTop();

    Ref<WebView> webView;
    Callback<> onCloseCallback;

private:
    void onPropertyChange(const WebViewEvent& event);

    Ref<Clip> shade;
    Ref<Clip> content;
    std::string link;
};

}
