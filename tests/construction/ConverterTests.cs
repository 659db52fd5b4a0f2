using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class ConverterTests
{
    static EntityItemConverter Tray => Valley.Find<EntityItemConverter>("tea-tray");

    static void Open(string goods)
    {
        Farm.Open(16);
        Valley.OpenAllLand();
        Valley.Create("tea-tray", new Vector3(6, 0, 2));
        Give(goods);
    }

    [PlayTest(WithGameContent = true)]
    public void Three_baked_things_become_energy_and_the_tray_rests_over_a_restart()
    {
        Open("apple-pie 5, bread 2, wheat 3");
        Take("energy 20");
        var (energy, each) = (Count("energy"), Math.Round(Kind("apple-pie").BasicPrice / 10));
        Valley.Tap(Tray);
        var cells = Play.WaitFor("Goods/Content").GetAllBelow<ItemPrefab>();
        Assert.Equal(2, cells.Count);
        for (var i = 0; i < 4; i++)
            Play.Tap(SimulatedPlayer.PlaceOf(cells.Find(cell => cell.Entry == Kind("apple-pie")).SceneObject));
        Play.Wait(0.5f);
        Play.Look("tray");
        Play.Tap("Have tea");
        Assert.Equal((2, energy + 3 * each), (Count("apple-pie"), Count("energy")));

        Valley.Reopen();
        Assert.False(Tray.CanAdd(new Item(Kind("bread"), 1)));
        Valley.Tap(Tray);
        Play.Look("tray resting");
        Farm.Skip(4 * 3600);
        Assert.True(Tray.CanAdd(new Item(Kind("bread"), 1)));
    }

    [PlayTest(WithGameContent = true)]
    public void Goods_on_the_tray_survive_a_load_and_a_refusal_and_return_into_a_full_barn()
    {
        Open("apple-pie 1");
        var pie = new Item(Kind("apple-pie"), 1);
        Tray.Add(pie);
        Farm.FillBarn(0);
        Valley.Reload();

        // The player's energy is full.
        Tray.Convert();
        Sites.UpgradesOf("tea-tray").ForceSetLevel(1);
        Assert.Equal(Math.Round(pie.Data.BasicPrice / 8), Tray.GetSummedResultantItem().Count);
        Tray.Remove(pie);
        Tray.Remove(pie);

        Assert.Equal((1, false), (Count("apple-pie"), Tray.IsCooldownInProcess));
    }

    [PlayTest(WithGameContent = true)]
    public void Biscuits_that_are_laid_on_the_tray_and_taken_back_earn_no_clovers()
    {
        Open("dog-biscuit 1");
        Ruins.Mend("kennel");
        var (clovers, biscuit) = (Count("clover"), new Item(Kind("dog-biscuit"), 1));
        for (var i = 0; i < 10; i++)
        {
            Tray.Add(biscuit);
            Tray.Remove(biscuit);
        }
        Assert.Equal((clovers, 1), (Count("clover"), Count("dog-biscuit")));
        Give("dog-biscuit 9");
        Take("dog-biscuit 10");
        Assert.Equal(clovers + 1, Count("clover"));
    }
}
