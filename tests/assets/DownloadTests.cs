/*
 * Checks how remote content reaches the player. The first test goes through the windows of a
 * download scene and cuts off the server to cause failures. The second uses a loader whose entries
 * wait for conditions, and switches these by hand through SwitchCondition. Both steer the outcome
 * with ContentStore.IsServerReachable.
 */
namespace Cloverfold.Tests;

public class DownloadTests
{
    [PlayTest(WithGameContent = true)]
    public void A_player_is_asked_sees_the_download_and_tries_again()
    {
        SceneStore.Load("download");
        Play.Tap("Visit the far valley");
        Play.WaitFor("There is more to discover! To go on, 0.07 MB must be downloaded.");
        Play.Tap("OK");
        Play.WaitFor("On its way");
        Play.Frames(5);
        // The server goes away after the download has begun, so the failure comes in the middle
        // and must leave no half-loaded scene.
        ContentStore.IsServerReachable = false;
        Play.WaitFor("The download did not work: The content server cannot be reached.");
        Assert.False(SceneStore.Find("far-valley").IsValid);

        ContentStore.IsServerReachable = true;
        Play.Wait(0.6f);
        Play.Tap("Try again");
        for (var frame = 0; frame < 300 && !SceneStore.Find("far-valley").IsLoaded; frame++)
            Play.Frames(1);
        Assert.True(SceneStore.Find("far-valley").IsLoaded);
        Assert.False(Play.Shows("On its way"));
        // Content that is already downloaded causes no question and no wait.
        Assert.False(new AddressableDownloader("far-valley", false).keepWaiting);

        // With the content forgotten and the server away, the visit fails again. Escape must then
        // close the window without starting another try.
        Play.Tap("Forget it again");
        Play.Frames(3);
        ContentStore.IsServerReachable = false;
        Play.Tap("Visit the far valley");
        Play.WaitFor("Try again");
        Play.Press(Key.Escape);
        Play.Frames(3);
        Assert.False(Play.Shows("Try again"));
        Assert.False(SceneStore.Find("far-valley").IsValid);
    }

    [PlayTest]
    public void Content_comes_in_one_batch_when_its_condition_holds()
    {
        Content.Open("catalogue.yaml", "!ContentCatalogue { remote: [ far ] }", "far/a.yaml", "!Crop {}", "far/b.yaml", "!Crop {}", "far/c.yaml", "!Crop {}",
            "loader.yaml", """
            AddressablePreDownloader:
              contents:
                - { condition: !SwitchCondition {}, assetReferences: [ far/a ] }
                - { condition: !SwitchCondition {}, assetReferences: [ far/b ] }
                - { assetReferences: [ far/c ] }
            """);
        StartPlayer();
        var loader = AssetStore.Load<AddressablePreDownloader>("loader").SceneObject.Clone(null, active: true).Get<AddressablePreDownloader>();
        // The conditions hold but the server is away, so nothing may count as downloaded.
        ContentStore.IsServerReachable = false;
        SwitchCondition.SwitchAll(true);
        Play.Wait(1);
        Assert.Empty(loader.Downloaded);

        ContentStore.IsServerReachable = true;
        // Switching off and on again gives the loader a new change to act on now that the server
        // is back.
        SwitchCondition.SwitchAll(false);
        SwitchCondition.SwitchAll(true);
        Play.Wait(0.3f);
        // Nothing has arrived after 0.3 seconds, but both entries are there after 0.8. The third
        // entry has no condition and does not raise the count.
        Assert.Empty(loader.Downloaded);
        Play.Wait(0.5f);
        Assert.Equal(2, loader.Downloaded.Count);

        // Destroying the loader must also end its conditions; one left behind would remain in the
        // static list.
        EngineObject.DestroyNow(loader.SceneObject);
        Assert.Equal(0, SwitchCondition.Watched);
    }

    public class SwitchCondition : Condition
    {
        static readonly List<SwitchCondition> all = [];

        public static int Watched => all.Count;

        /// <summary>
        /// ForEach throws if the list changes meanwhile, so nothing that reacts to IsTrue may add
        /// or end a condition.
        /// </summary>
        public static void SwitchAll(bool isTrue) => all.ForEach(one => one.IsTrue = isTrue);

        protected override void OnInit() => all.Add(this);
        protected override void OnDeInit() => all.Remove(this);
    }
}
