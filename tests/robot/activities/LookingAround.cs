namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Out of curiosity, opens each window once that the other activities never need.</summary>
sealed class LookingAround : Activity
{
    static readonly Sight[] sights =
    [
        new("language", 6, static () => TapAll("Main/settings", "Language/Current")),
        new("about", 6, static () => TapAll("Main/settings", "Links/About")),
        new("quest-book", 6, static () => Hands.Tap("Buttons/10-quests")),
        new("quest", 6, static () => Hands.Tap("face/Giver")),
        new("hint", 6, static () => Hands.Tap("player/Stars")),
        new("job-timer", 6, static () => TapFirst(Usable<EntityFarm>(static field => field.IsWorking()))),
        new("dialogue", 9, static () => Hollow.Tap("bench")),
        new("room-list", 9, static () => Hands.Tap("places/20-house")),
        new("bank", 9, static () => Hands.Tap("Coins/Counter/Plus")),
        new("box-on-sale", 16, BuyLostProperty),
        new("booster", 14, static () => TapFirst(Usable<EntityBase>(static entity => entity.name == "scarecrow"))),
        new("merge-drawer", 14, static () => InTheAttic("Shelf/Drawer")),
        new("merge-delivery", 14, static () => InTheAttic("Shelf/Bell")),
        new("merge-energy", 14, static () => InTheAttic("Counter/Plus")),
        new("merge-hint", 14, ReadAboutAPiece),
        new("season-info", 16, static () => TapAll("offers/10-season", "Body/Info")),
        new("season-offer", 16, static () => TapAll("offers/10-season", "Body/Buy")),
        new("tea-club", 17, static () => Hands.Tap("Buttons/86-club")),
        new("picnic", 23, static () => TapFirst(Usable<EntityBase>(static entity => entity.name == "picnic-table"))),
    ];

    long nextLook;

    public override bool Act()
    {
        var unseen = Array.FindAll(sights, sight => sight.Level <= Level && !Robot.SeenWindows.Contains(sight.Window));
        if (unseen.Length == 0 || Clocks.time < nextLook)
            return false;
        nextLook = Clocks.time + 3600;
        var (window, _, open) = unseen[Robot.Random.Next(unseen.Length)];
        return Try($"looks at the window {window}", () =>
        {
            open();
            return Hands.WaitUntil(() => Robot.SeenWindows.Contains(window), 2);
        });
    }

    static void TapAll(params string[] buttons) => Array.ForEach(buttons, Hands.Tap);

    static void TapFirst<T>(List<T> entities) where T : EntityBase
    {
        if (entities.Count > 0)
            Hands.Tap(entities[0]);
    }

    static void InTheAttic(string button)
    {
        PlayingInTheAttic.Enter();
        Hands.Tap(button);
    }

    static void BuyLostProperty()
    {
        Hands.Tap("Buttons/20-album");
        Hands.Tap(Hands.Opened<UIPlayerItemsCollections>().SceneObject.GetBelow<UICollectionLootboxItem>().Transform.Find("Buy").SceneObject);
        if (Hands.WaitUntil(static () => Hands.Window is UILootboxRewardExt && Hands.Find("Take") != null))
            Hands.Tap("Take");
    }

    static void ReadAboutAPiece()
    {
        PlayingInTheAttic.Enter();
        Hands.Tap(Attic.PointOf(Attic.Grid.GetItemPosition(Attic.Grid.First(static piece => piece.Data.Sellable && piece.CanMove))));
        Hands.Tap("Card/Info");
    }

    /// <summary>A window, the level from which the robot tries it, and the way to it from the map.</summary>
    sealed record Sight(string Window, int Level, Action Open);
}
