namespace Cloverfold.Tests;

using System.Linq;

public class QuarryTests
{
    static EntityMine Quarry => Valley.Find<EntityMine>("quarry");

    static double Mined => Farm.Owned("clay") + Farm.Owned("ore") + Farm.Owned("gem");

    [PlayTest(WithGameContent = true)]
    public void The_quarry_digs_for_an_hour_and_keeps_its_draw_until_there_is_room()
    {
        Farm.Open(level: 10);
        Valley.OpenAllLand();
        Ruins.Mend("quarry");
        Play.Wait(1);
        Valley.Tap(Quarry);
        Play.Wait(0.6f);
        Play.Look("offer");
        Play.Tap("ok".Localize());
        Play.Wait(2);
        Valley.Tap(Quarry);
        Play.Wait(0.6f);
        Play.Look("digging");
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());

        FrameTime.UtcNow += TimeSpan.FromHours(2);
        Valley.Reopen();
        Play.Wait(1.5f);
        Valley.Show(Quarry);
        Play.Wait(1);
        Play.Look("ready");
        var draw = Farm.Waiting(Quarry.jobs);
        Assert.All(Quarry.GetDrop(), drop => Assert.Contains((drop.AsItem.ObjectName, drop.Count), new[] { ("clay", 4d), ("ore", 4d), ("gem", 1d) }));
        Assert.Contains(Quarry.BubbleNode.SceneObject.GetAllBelow<BubbleIcon>(), bubble => bubble.GetSprite() == Farm.Good("ore").Icon);

        var room = PlayerItems.Current.GetStorage(Farm.Good("clay")) is var storage ? storage.Capacity - storage.CurrentWeight : 0;
        Farm.Give("clay", room);
        Valley.Tap(Quarry);
        Play.Wait(0.6f);
        Assert.False(Quarry.StartJob());
        Assert.Equal(draw, Farm.Waiting(Quarry.jobs));

        PlayerItems.Current.RemoveItem(Farm.Good("clay"), room);
        var (robot, expected) = (new Robot(), Mined + Quarry.GetDrop().Sum(drop => drop.Count));
        Assert.True(robot.Do<Collecting>());
        Assert.Equal(expected, Mined);
        Assert.True(robot.Do<Quarrying>());
        Assert.True(Quarry.IsWorking());
    }
}
