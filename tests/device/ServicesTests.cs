/*
 * Drives rewarded ads, the panel that shows them and the opening of links. The first test replaces
 * the panel with a delegate, so it checks just which events an ad raises and in what order. The
 * second shows the real panel and taps its buttons. Both advance frames through Play, because
 * events and buttons appear as frames pass and not inside the call that starts them.
 */
namespace Cloverfold.Tests;

public class ServicesTests
{
    [PlayTest]
    [InlineData("watched", "displayed rewarded hidden")]
    [InlineData("skipped", "displayed hidden")]
    [InlineData("broken", "displayed hidden")]
    [InlineData("not loaded", "failed")]
    public void Each_way_through_a_rewarded_video_has_one_end(string way, string expected)
    {
        var ads = new StandInAds
        {
            Panel = async (_, _) =>
            {
                // Yielding lets the result or the exception come through the awaited task, after
                // the call to the panel has returned.
                await Task.Yield();
                return way == "broken" ? throw new InvalidOperationException("The panel broke") : way == "watched";
            },
        };
        var events = new List<string>();
        ads.Displayed += _ => events.Add("displayed");
        ads.Rewarded += _ => events.Add("rewarded");
        ads.Hidden += _ => events.Add("hidden");
        ads.DisplayFailed += _ => events.Add("failed");
        if (way != "not loaded")
            ads.Load(AdFormat.Rewarded, "unit");
        Play.Frames(2);
        ads.Show(AdFormat.Rewarded, "unit", "shop");
        // Show must not raise events before it returns, even when nothing was loaded. They come
        // during the frames played next.
        Assert.Empty(events);
        Play.Frames(5);
        Assert.Equal(expected, string.Join(' ', events));
        // Showing uses the ad up, even when the panel throws, so another Show would need a new
        // Load.
        Assert.False(ads.IsReady(AdFormat.Rewarded, "unit"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("Finish", true)]
    [InlineData("Skip", false)]
    public async Task The_panel_asks_to_watch_to_the_end_or_to_skip(string button, bool watched)
    {
        var hub = new SceneObject("Hub", typeof(PointerHub));
        var shown = AdPanel.Show(AdFormat.Rewarded, "shop");
        Play.Frames(2);
        Assert.False(Play.Shows("Finish"));
        // Skip can be tapped after one second, while Finish needs the longer wait.
        Play.Wait(watched ? 5 : 1);
        Play.Tap(button);
        Assert.Equal(watched, await shown);
        Assert.False(Play.Shows("Advertisement"));
    }

    [PlayTest]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("mailto:help@example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    public void Only_addresses_of_pages_mails_and_stores_are_opened(string address, bool opened)
    {
        App.OpenLink(address);
        Assert.Equal(opened, ((HeadlessWindow)App.Window).OpenedLinks.Contains(address));
    }
}
