namespace Cloverfold.Tests;

/// <summary>Sets up the boat, Anselm's round and the picnic table in the real valley.</summary>
static class Voyages
{
    public static EntityDelivery Boat => Valley.Find<EntityDelivery>("river-boat");
    public static EntityDelivery Round => Valley.Find<EntityDelivery>("round-post");
    public static EntityDelivery Picnic => Valley.Find<EntityDelivery>("picnic-table");
    public static TaskGroup Cargo => Boat.GetCustomComponent<CCDeliveryTaskGroup>().Groups[0];

    /// <summary>Opens the valley with all its land and with workshops for the goods that these buildings ask for.</summary>
    public static void Open(int level)
    {
        Farm.Open();
        Valley.OpenAllLand();
        Ruins.Mend("windmill");
        Valley.Create("bakery", new Vector3(6, 0, 9));
        Valley.Create("dairy", new Vector3(-18, 0, -8));
        Player.Current.level = level;
        DeliveryController.CheckState(Round);
        Play.Wait(0.3f);
    }

    public static void GiveGoodsFor(QuestInfo order) => PlayerItems.Current.AddItems(order.Tasks, null, ProcessMethod.NoCheck, DisplayType.Hidden);

    /// <summary>Keeps level-ups, with their windows and gifts, out of a test.</summary>
    public static void PayOnlyCoins(params string[] generators)
    {
        foreach (var generator in generators)
            TaskDatabase.Get(generator).Settings.CurrencyRewards.RemoveAll(static currency => currency.Type != Item.Coin);
    }

    public static double Coins(QuestInfo order) => order.Rewards.Find(static reward => reward.Data == Item.Coin)?.Count ?? 0;

    public static T Window<T>() where T : WindowBase => GUIManager.Instance.GetWindow<T>();

    public static void Press(SceneObject owner, string path)
    {
        Play.Tap(SimulatedPlayer.PlaceOf(owner.Transform.Find(path).SceneObject));
        Play.Wait(0.4f);
    }

    public static void WatchVideo()
    {
        Play.WaitFor("Finish");
        PostYard.Press("Finish");
    }

    public static void WaitUntil(Func<bool> isTrue, float mostSeconds)
    {
        for (var waited = 0f; !isTrue(); waited += 0.1f)
        {
            Assert.True(waited < mostSeconds, $"It did not happen within {mostSeconds} seconds.");
            Play.Wait(0.1f);
        }
    }
}
