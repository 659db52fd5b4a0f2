namespace Cloverfold.Tests;

public class WrongClockTests
{
    const int DaysAhead = 400;

    /// <summary>Fails unless each work still takes some seconds or hours.</summary>
    static void AssertHours() => Assert.All((long[])
    [
        Valley.Find("windmill").GetData<ComponentRepairableData>().RepairingFinishTime - Clocks.time,
        Valley.Find("bakery").GetCustomComponent<CCBuildingData>().EndTime - Clocks.time,
        Sites.Of("old-bridge").EndTime - Clocks.time,
        AreaManager.GetArea(10).UnlockFinishTime - Clocks.time,
        Valley.Find<EntityItemConverter>("tea-tray").SecondsTillCooldownEnd,
    ], static wait => Assert.InRange(wait, 1, 86400));

    [PlayTest(WithGameContent = true)]
    [InlineData(false)]
    [InlineData(true)]
    public void Work_that_began_while_the_clock_was_wrong_ends_in_time_once_it_is_right(bool isCorrectedWhileClosed)
    {
        Farm.Open(20);
        FrameTime.UtcNow = FrameTime.UtcNow.AddDays(DaysAhead);
        Play.Frames(2);
        Farm.Give("coin", 50_000);
        Farm.Give("apple-pie", 1);
        Pantry.Take("energy 20");
        var mill = Valley.Find("windmill");
        ComponentRepairable.ConfirmRepair(mill, mill.GetData<ComponentRepairableData>());
        Shopping.Buy("bakery");
        Sites.Supply(Sites.Of("old-bridge"));
        var area = AreaManager.GetArea(10);
        PlayerItems.Current.AddItems(area.Price, null, ProcessMethod.NoCheck);
        area.TryUnlock();
        var tray = (EntityItemConverter)Valley.Create("tea-tray");
        tray.Add(new Item(Farm.Good("apple-pie"), 1));
        tray.Convert();
        AssertHours();

        if (isCorrectedWhileClosed)
        {
            Player.Current.Save(true);
            Valley.StartAgain(FrameTime.UtcNow.AddDays(-DaysAhead));
        }
        else
        {
            FrameTime.UtcNow = FrameTime.UtcNow.AddDays(-DaysAhead);
            Play.Frames(2);
        }

        AssertHours();
    }
}
