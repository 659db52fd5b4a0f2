namespace Cloverfold.Tests;

public class DoubleRewardTests
{
    [PlayTest(WithGameContent = true)]
    public void A_video_pays_a_reward_once_more_and_a_skipped_one_pays_nothing()
    {
        SceneStore.Load("double-rewards", additive: false);
        Play.Wait(1);
        Player.Current.level = 4;
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("double_reward"), 30);
        var planks = Pantry.Count("plank");
        Hands.Tap("All");
        Play.Look("double-all");
        Hands.Tap("Twice");
        Play.Press(Key.Escape);
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("double_reward"), 30);
        Assert.Equal(planks + 3, Pantry.Count("plank"));
        Hands.Tap("Twice");
        WheelTests.WatchVideo();
        Assert.Equal(planks + 6, Pantry.Count("plank"));
        Assert.Empty(WindowBase.Opened);

        AdsVantor.ResetPool();
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("double_reward"), 30);
        GUIManager.Instance.GetWindow<UIDoubleRewardByItem>().Show([.. Pantry.Amounts("plank 2.5, gem 2")], "Default");
        Play.Wait(1);
        Hands.Tap(Hands.Window.SceneObject.GetBelow<DoubleButton>().Transform.Find("Twice").SceneObject);
        WheelTests.WatchVideo();
        Play.Look("double-each");
        // The inventory keeps whole planks. Without its point the amount would be 25.
        Assert.Equal(planks + 8, Pantry.Count("plank"));
    }
}
