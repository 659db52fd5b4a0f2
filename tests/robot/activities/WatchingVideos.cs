namespace Cloverfold.Tests;

/// <summary>Now and then watches the video that the main interface offers.</summary>
sealed class WatchingVideos : Activity
{
    long nextVideo;

    public override bool Act()
    {
        if (Clocks.time < nextVideo || Level < 6 || !Play.Shows("90-videos/Box/Gem"))
            return false;
        nextVideo = Clocks.time + 3 * 24 * 3600;
        return Try("watches a video", () =>
        {
            var gems = Owned(Item.Gem);
            Hands.Tap("90-videos/Box/Gem");
            Hands.WaitUntil(static () => Play.Shows("Finish"));
            Hands.Tap("Finish");
            return Hands.WaitUntil(() => Owned(Item.Gem) > gems, 3);
        });
    }
}
