namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Rummages and merges towards what the attic's orders and the wishes ask for, and hands that in.</summary>
sealed class PlayingInTheAttic : Activity
{
    const int MostMoves = 45, PauseSeconds = 600;

    long nextVisit;

    static Board Grid => Attic.Grid;
    static List<QuestInfo> Wishes => Usable<EntityDailyTargets>() is [var table, ..] ? table.Quests.FindAll(static wish => !wish.IsComplete) : [];
    static List<QuestTask> Asked => [.. Attic.Orders.OpenOrders().Concat(Wishes).SelectMany(static order => order.Tasks)];

    public override bool Act()
    {
        if (Clocks.time < nextVisit || Usable<MergeContext>().Count == 0 || Owned("energy") < 5)
            return false;
        nextVisit = Clocks.time + PauseSeconds;
        return Try("plays in the attic", () =>
        {
            Enter();
            for (var moves = 0; moves < MostMoves; moves++)
            {
                while (Robot.FollowLesson()) { }
                if (Hands.Window is not UIMerge || !(Serve() || UseTool() || Merge() || Sell() || Unpack() || Rummage()))
                    break;
                Hands.Think(0.6);
                Play.Wait(0.35f);
            }
            return true;
        });
    }

    public static void Enter()
    {
        Hands.Tap("places/30-attic");
        Hands.Opened<UIMerge>();
        Hands.WaitForCurtain();
        Play.Wait(Hands.Pause);
    }

    static Vector2 PointOf(IElement piece) => Attic.PointOf(Grid.GetItemPosition(piece));

    static bool Use(IElement piece)
    {
        if (piece == null)
            return false;
        if (Grid.SelectedElement != piece)
            Play.Tap(PointOf(piece));
        Play.Tap(PointOf(piece));
        return true;
    }

    static bool Serve()
    {
        if (Attic.Orders.OpenOrders().Exists(static order => order.Ready))
            Hands.Tap("Orders/order/Give");
        else if (Wishes.Exists(EntityDailyTargets.Current.IsOnBoard))
        {
            Hands.Tap("Stage/Wishes");
            Hands.Tap("wish/Grant");
            for (var windows = 0; windows < 3 && Hands.Window is not (UIMerge or null); windows++)
                Hands.Close();
        }
        else
            return false;
        return true;
    }

    /// <summary>Merges what is not asked for as it is, onto the twin with most boxes beside it.</summary>
    static bool Merge()
    {
        var asked = Asked;
        foreach (var twins in Grid.Where(static piece => piece.CanMove && piece is not LevelConverterElement).GroupBy(static piece => piece.Data))
        {
            var kept = asked.Where(task => task.Data == twins.Key.Item).Select(static task => task.Count).DefaultIfEmpty().Max();
            var sorted = twins.OrderByDescending(BoxesBeside).ToList();
            if (sorted.Count < kept + 2 || !sorted[0].CanDrop(sorted[^1]))
                continue;
            Attic.Drag(PointOf(sorted[^1]), PointOf(sorted[0]));
            return true;
        }
        return false;
    }

    /// <summary>Tries the scissors once, on a piece of lace.</summary>
    bool UseTool()
    {
        if (Robot.SeenWindows.Contains("merge-conversion") || Grid.FreePositionsCount < 2 || Grid.FirstOrDefault(static piece => piece.ToString() == "scissors") is not { } tool
            || Grid.FirstOrDefault(static piece => piece.ToString() == "lace" && piece.CanMove) is not { } lace)
            return false;
        Attic.Drag(PointOf(tool), PointOf(lace));
        Play.Wait(Hands.Pause);
        Hands.Tap("Body/Yes");
        return true;
    }

    static int BoxesBeside(IElement piece) =>
        ((Int2[])[new(1, 0), new(-1, 0), new(0, 1), new(0, -1)]).Count(way => Grid.GetItem(Grid.GetItemPosition(piece) + way) is BoxElement);

    static bool Unpack()
    {
        if (Attic.Context.Funnel.Count == 0 || Grid.FreePositionsCount < 4)
            return Use(Grid.FirstOrDefault(static piece => piece is TapConverterElement and not AutoConverterElement))
                || (!Grid.IsFull && Use(Grid.FirstOrDefault(static piece => piece.StateAs<ToolBoxState>() is { Price.Count: 0 })));
        Hands.Tap("Shelf/Basket");
        return true;
    }

    static bool Rummage()
    {
        var sources = Asked.SelectMany(static task => MergeTools.FindSources(MergeCache.GetElement(task.id))).ToList();
        return Owned("energy") > 0 && !Grid.IsFull
            && Use(Grid.Where(piece => piece.StateAs<ToolBoxState>() != null && sources.Contains(piece.Data)).MinBy(piece => sources.IndexOf(piece.Data)));
    }

    /// <summary>On a crowded board, sells the dearest piece that nobody asks for.</summary>
    static bool Sell()
    {
        var asked = Asked;
        var piece = Grid.FreePositionsCount > 3 ? null
            : Grid.Where(one => one.Data.Sellable && one.FindToolBox() == null && !asked.Exists(task => task.Data == one.Data.Item)).MaxBy(static one => one.Data.SellPrice.Count);
        if (piece == null)
            return false;
        if (Grid.SelectedElement != piece)
            Play.Tap(PointOf(piece));
        Hands.Tap("Selling/Sell");
        if (Hands.Window is UIDialog)
            Hands.Confirm();
        return true;
    }
}
