namespace Cloverfold.Tests;

public class ChestTests
{
    [PlayTest(WithGameContent = true)]
    public void The_tin_chest_waits_over_a_restart_and_pays_once()
    {
        Valley.Open();
        Valley.OpenAllLand();
        Assert.Null(SceneObject.First<ChestRewardViewController>());
        Shortcuts.MarkEarlier(Story.Quest("quiet-row"));
        Valley.Reopen();

        var chest = SceneObject.First<ChestRewardViewController>();
        var gems = Pantry.Count("gem");
        GameCamera.Instance.ShowInstant(chest.Transform.Position);
        Play.Wait(1);
        Play.Look("tin-chest");
        // A find or a neighbour in front of it may take a tap.
        for (var taps = 0; taps < 3; taps++)
            Hands.Tap(World.OnScreen(chest.Transform.Position + new Vector3(0, 0.35f, 0)));
        Play.Look("tin-chest-open");
        Assert.Equal(gems + 5, Pantry.Count("gem"));
        GUIManager.Instance.CloseAllWindows(false);
        Play.Wait(4);
        Assert.False(chest.SceneObject.ActiveSelf);
        Valley.Reload();
        Assert.False(chest.SceneObject.ActiveSelf);
    }
}
