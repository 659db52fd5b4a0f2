/*
 * Checks that a portrait's mouth moves while a line is being typed and rests once the whole text
 * stands there. The same count is taken twice, shortly after the talk begins and again after the
 * full line has appeared.
 */
namespace Cloverfold.Tests;

public class PortraitTests
{
    [PlayTest(WithGameContent = true)]
    public void A_speaker_moves_the_mouth_only_while_the_line_is_typed()
    {
        Talks.OpenSamplePage();
        Lessons.Begin("talk: [ marta: opening_storm, adele: bench_hm ]", "Talk");
        Play.Wait(0.3f);
        // The count is out of 60 sampled frames, so a mouth that opens just once or twice fails.
        Assert.InRange(CountMovedMouths(), 3, 60);
        Play.WaitFor("opening_storm".Localize());
        Play.Wait(0.3f);
        Assert.Equal(0, CountMovedMouths());
    }

    /// <summary>Returns in how many frames of a second somebody's mouth is not that of the mood.</summary>
    static int CountMovedMouths()
    {
        var count = 0;
        for (var frame = 0; frame < 60; frame++)
        {
            Play.Wait(1f / 60);
            count += SceneObject.First<LivelyPortrait>().SceneObject.GetAllBelow<Image>().Exists(static image => image.ObjectName == "Speech") ? 1 : 0;
        }
        return count;
    }
}
