namespace Cloverfold.Tests;

using System.Linq;

public class LandLifeTests
{
    static List<EntityAreaAnimal> Hares => PlayerEntities.Current.GetEntities<EntityAreaAnimal>();
    static List<EntityMower> Mowers => PlayerEntities.Current.GetEntities<EntityMower>();

    [PlayTest(WithGameContent = true)]
    public void Hares_come_in_the_first_session_when_the_first_land_can_be_opened()
    {
        Valley.Open();
        Assert.Empty(Hares);
        Farm.Give("star", 200);
        Play.Wait(0.5f);
        Assert.NotEmpty(Hares);
    }

    [PlayTest(WithGameContent = true)]
    public void Hares_leave_the_land_on_which_work_starts_and_the_mower_stays_until_it_opens()
    {
        Farm.Open(level: 4);
        Valley.Reload();
        var (meadow, orchard) = (AreaManager.GetArea(1), AreaManager.GetArea(2));
        Assert.Equal(3, Hares.Count);
        Assert.Equal([1, 2], Hares.Select(hare => hare.Area.Index).Distinct().Order());
        Play.Wait(2);
        var hare = Hares.Find(hare => hare.Area == orchard);
        Assert.NotEqual(orchard.Transform.Position, hare.Position);
        Valley.Show(hare);
        Play.Look("hare");

        Farm.Give("coin", 200);
        Assert.True(orchard.DoUnlock());
        Play.Wait(2);
        Assert.All(Hares, hare => Assert.Same(meadow, hare.Area));
        Assert.True(hare.GetViewComponent<Unit>() is { IsMoving: true, Speed: 0.8f });
        Valley.Show(Assert.Single(Mowers));
        Play.Look("mower");

        // Neither is saved, and both come back after a load.
        Valley.Reload();
        Play.Wait(0.5f);
        Assert.Equal(3, Hares.Count);
        var mower = Assert.Single(Mowers);
        Valley.Tap(mower);
        Play.Wait(0.5f);
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());

        Farm.Skip(30);
        Play.Wait(1.5f);
        Assert.True(mower.GetViewComponent<Animator>().Current().Is("off"));
        Valley.Tap(mower);
        Play.Wait(0.8f);
        Play.Look("blossom");
        Assert.True(orchard.Unlocked);
        Assert.Empty(Mowers);
        Assert.Equal(3, Hares.Count);

        // No other land can be opened at this level.
        Assert.True(meadow.DoUnlock());
        Assert.Empty(Hares);
    }
}
