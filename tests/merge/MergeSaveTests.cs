/*
 * Checks that saving, loading and restarting keep the pieces and waits of the merge board, also
 * when the save is damaged, outdated or made for another board size. Cell builds one saved cell as
 * JSON and Load feeds such cells straight to Grid, while other tests go through Player or Valley
 * to save and load the whole game. Results are compared as piece names, counts or the JSON that
 * Grid writes again. Pieces that find no cell are looked for in Context.Funnel, and parked ones in
 * Context.Inventory.
 */
using static Cloverfold.Tests.Attic;

namespace Cloverfold.Tests;

using System.Linq;

public class MergeSaveTests
{
    static string Pieces(IEnumerable<IElement> pieces) => string.Join(' ', pieces.Select(static piece => piece.ToString()));

    /// <summary>
    /// A name without a kind gets the id 4000, which stands for a piece that the game does not
    /// know.
    /// </summary>
    static JsonObject Cell(string name, int x, int y, string data = "{\"act\":true}") =>
        JsonObject.FromJson($"{{\"posX\":{x},\"posY\":{y},\"elem\":{{\"id\":{(Kind(name) == null ? 4000 : Kind(name).ID)},\"data\":{data}}}}}");

    /// <summary>
    /// Deserialize does not finish the placing by itself, so a few frames run before a test looks
    /// at the board.
    /// </summary>
    static void Load(int version, params JsonObject[] cells)
    {
        Grid.Deserialize(new JsonObject { ["board"] = new JsonArray(cells), ["ver"] = version });
        Play.Frames(3);
    }

    [PlayTest(WithGameContent = true)]
    public void Thousands_of_moves_and_restarts_lose_and_double_nothing()
    {
        Start(20);
        // Both generators get a fixed seed, so a failing move comes again in the next run.
        var random = new Random(5);
        Dice.Seed(5);
        var chain = Grid.GetRecipe(Kind("pin")).Elements;
        Grid.Clear();
        Put("sewing-basket", 3, 4);

        // The ledger counts in pins: a piece is worth two of the step below, so merging and moving change nothing.
        long Worth(ElementData kind) => chain.IndexOf(kind) is var step and >= 0 ? 1L << step : 0;
        // The ledger follows what the moves below put in or take out, and reported adds up what
        // the game's own event announces. Neither is read from the board, so both can be held
        // against it.
        long ledger = 0, reported = 0;
        PlayerItems.OnGlobalItemsUpdate += (id, count, _) => reported += (long)count * Worth(MergeCache.GetElement(id));
        for (var move = 1; move <= 4000; move++)
        {
            var (context, board) = (Context, Grid);
            // This copy is the state before the move; the tap below finds its new piece by
            // comparing with it. It is never empty, because the sewing-basket is worth 0 and the
            // moves that park or remove skip such pieces.
            var pieces = board.ToList();
            var piece = pieces[random.Next(pieces.Count)];
            var cell = new Int2(random.Next(7), random.Next(9));
            var kind = chain[random.Next(3)];
            // When the guard of a chosen case fails, no other case takes over except for 0. The
            // move then does nothing, but the totals are checked all the same.
            switch (random.Next(9))
            {
                case 0 when board.Find(static one => one.StateAs<ToolBoxState>() != null) is { } source && !board.IsFull:
                    Pantry.Give("energy 1");
                    source.Tap();
                    // Single fails the test unless the tap has added exactly one piece.
                    ledger += Worth(board.Except(pieces).Single().Data);
                    break;
                case 0:
                    // This runs while no source can be tapped or the board is full. It shortens
                    // the waits so that an exhausted source comes back.
                    pieces.ForEach(static one => one.StateAs<DelayState>()?.SpeedUp(300));
                    break;
                case 1 or 2:
                    pieces.Find(other => other.CanDrop(piece))?.OnDrop(piece);
                    break;
                case 3:
                    _ = board.Move(piece, cell) || board.Swap(piece, board.GetItem(cell));
                    break;
                case 4 when context.Funnel.Count < 6:
                    // Two pieces of one of the three lowest steps are added: two of index 2 are
                    // worth 2 * 4 = 8 pins.
                    PlayerItems.Current.AddItem(kind.Item, 2, null, ProcessMethod.Reject, DisplayType.Hidden);
                    ledger += 2 * Worth(kind);
                    break;
                case 5:
                    context.Funnel.MoveToBoard(context.Funnel.Peek());
                    break;
                case 6 when Worth(piece.Data) > 0 && context.Inventory.CanAdd(piece):
                    board.Remove(piece);
                    context.Inventory.Add(piece);
                    break;
                case 7 when !board.IsFull && context.Inventory.FirstOrDefault() is { } parked:
                    context.Inventory.Remove(parked);
                    board.Add(parked);
                    break;
                // The guard itself removes the two pieces. It comes last so that they are taken
                // only from a kind with worth, and the ledger falls only when the removal has
                // succeeded.
                case 8 when Worth(piece.Data) > 0 && PlayerItems.Current.RemoveItem(piece.Data.Item, 2, null, DisplayType.Hidden):
                    ledger -= 2 * Worth(piece.Data);
                    break;
            }
            if (move % 800 == 0)
                Restart(move / 800);
            var owned = chain.Sum(one => (long)PlayerItems.Current.ItemCount(one.Item) * Worth(one));
            // ItemCount leaves out the inventory, so its worth is added before comparing with the
            // ledger. After parking a lone piece worth 4, the ledger stays at 4 while owned and
            // reported are both 0.
            Assert.Equal((ledger, owned), (owned + Context.Inventory.Sum(one => Worth(one.Data)), reported));
        }

        // Each load is saved again in every frame in which the game allows that, also before the pieces are placed.
        static void Restart(int number)
        {
            var before = Context.Serialize().Get<JsonObject>("brd").Get<JsonArray>("board").Count;
            var layout = Pieces(Grid) + Pieces(Context.Funnel) + Pieces(Context.Inventory);
            Player.Current.Save(true);
            Player.Current.Load();
            var sawPending = false;
            // The loop ends at the first locked frame after a save was possible, or after 200
            // frames. sawPending is asked first, so Grid is not touched before a context has been
            // seen.
            for (var frame = 0; frame < 200 && !(sawPending && Grid.IsBoardLocked); frame++)
            {
                Play.Frames(1);
                if (MergeContext.Current == null || Grid.IsBoardLocked)
                    continue;
                sawPending = true;
                // A save written in this phase must hold as many cells as before, or the pieces
                // still waiting to be placed would be lost with it.
                Assert.Equal(before, Context.Serialize().Get<JsonObject>("brd").Get<JsonArray>("board").Count);
                Player.Current.TrySave(true);
            }
            Assert.True(sawPending);
            // Restarts 2 and 4 also go through StartAgain; 1, 3 and 5 compare the layout as Load
            // alone has left it.
            if (number % 2 == 0)
                Valley.StartAgain();
            Assert.Equal(layout, Pieces(Grid) + Pieces(Context.Funnel) + Pieces(Context.Inventory));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Damaged_and_outdated_boards_keep_every_piece()
    {
        Start();
        var unknown = Cell("no-such-piece", 1, 1);
        var unknownInBox = Cell("cardboard-box", 2, 2, "{\"act\":true,\"pe\":{\"id\":4000}}");
        // Needle shares its cell with pin and spool lies outside the board, so both move to the
        // next free cells of the first row. The two unknown cells are not placed, which leaves
        // four pieces.
        Load(0, Cell("pin", 0, 0), Cell("needle", 0, 0), Cell("spool", 9, -1), unknown, unknownInBox, Cell("sewing-box", 5, 5, "{\"act\":true,\"st\":{\"cs\":7}}"));
        Assert.Equal(("pin", "needle", "spool", 4), (At(0, 0), At(1, 0), At(2, 0), Grid.Count));
        Assert.Equal(12, Grid.GetItem(new(5, 5)).StateAs<ToolBoxState>().LeftTaps);
        Valley.Reload();
        // The unknown cells must come out of the next save with exactly the same text, including
        // their position and the order of their keys.
        Assert.Contains(unknown.ToJson(), Grid.Serialize().ToJson());
        Assert.Contains(unknownInBox.ToJson(), Grid.Serialize().ToJson());

        // An old board of 9 x 7 becomes narrower and taller. Its two lost columns move into the new rows.
        var cells = new JsonArray();
        // The 60 pieces fill six rows of 9 and six cells of the seventh. Columns 7 and 8 thus hold
        // 12 pieces for the 14 cells of the two new rows, and the two BoxElements expected below
        // match the 2 cells that remain.
        for (var i = 0; i < 60; i++)
            cells.Add(Cell("lace", i % 9, i / 9));
        var saved = new JsonObject { ["board"] = cells, ["ver"] = 0 };
        var converter = new SceneObject("Resize").Add<VCResizeMergeBoard>();
        (converter.boardId, converter.oldSize) = (Context.EntityData.ID, new(9, 7));
        // The cells are read again from the same array afterwards, so the converter has to change
        // them in place.
        converter.Convert(new JsonObject { ["list"] = new JsonArray { new JsonObject { ["eId"] = Context.ID, ["brd"] = saved } } });
        Load(0, [.. cells.Cast<JsonObject>()]);
        Assert.Equal((60, 2, 0), (Pantry.Count("lace"), Grid.Count(static piece => piece is BoxElement), Context.Funnel.Count));

        // Without a converter, what finds no cell waits in the basket.
        Load(-1, [.. Enumerable.Range(0, 70).Select(static i => Cell("lace", i % 10, i / 10))]);
        // Of the 70 pieces, 49 lie on the board of 7 x 9 and 21 beside it. The two empty rows take
        // 14 of these, and 7 are left for the basket.
        Assert.Equal((63, 7), (Grid.Count, Context.Funnel.Count));

        JsonObject Typed(string name) => new() { ["t"] = name, ["data"] = new JsonObject { ["duration"] = 9 } };
        // The wanted type loads from JSON of this shape, so the nulls below are due to the names
        // alone.
        Assert.Equal(9, SerializeTools.DeserializeTypeObject<Vantor.Game.MergeStates.Timer>(Typed("Vantor.Game.MergeStates.Timer")).Duration);
        foreach (var name in (string[])["System.Diagnostics.Process", "Vantor.Game.MergeContext", "Vantor.Game.UIMerge", " "])
            Assert.Null(SerializeTools.DeserializeTypeObject<ISerializable<JsonObject>>(Typed(name)));
    }

    [PlayTest(WithGameContent = true)]
    public void The_board_is_restored_although_the_caches_have_failed()
    {
        // A drop without a piece makes the building of the caches fail. It has to be set before
        // Start, which is when they are built.
        Kind("tea-tin").ElementTemplate.FindToolBox().BoxDatas.DropSettings[0] = new(null, 1, 0, true);
        Start();
        Put("quilt", 2, 3);
        Valley.Reload();
        Assert.Equal((false, true, "quilt"), (MergeTools.CacheLoaded, Context.CanBePlayed, At(2, 3)));
    }

    [PlayTest(WithGameContent = true)]
    public void Waits_go_on_while_the_game_is_closed_but_not_while_a_piece_is_locked()
    {
        Start();
        Grid.Clear();
        // Gives null as soon as the piece is no longer waiting, which the last checks use as the
        // sign of a finished wait.
        DelayState Rest(int x) => Grid.GetItem(new(x, 0)).StateAs<DelayState>();
        for (var x = 0; x < 3; x++)
        {
            var source = Put("sewing-box", x, 0);
            source.StateAs<ToolBoxState>().GoToNext();
        }
        Grid.Add(new PresetElement(default, Kind("lace"), Kind("soap-bubble"), true).GetElement(), new Int2(3, 0));
        Rest(1).SpeedUp(200);
        Grid.GetItem(new(2, 0)).IsEnable = false;
        var gains = 0;
        PlayerItems.OnGlobalItemsUpdate += (id, _, _) => gains += MergeCache.GetElement(id) != null ? 1 : 0;

        Player.Current.Save(true);
        Valley.StartAgain(FrameTime.UtcNow.AddSeconds(600));
        // A whole wait is 900 seconds. After 600 away, the first has 300 left and the second,
        // shortened by 200, has 100. The ranges allow for the seconds that the restart itself
        // takes, while the locked one must not lose any.
        Assert.InRange(Rest(0).DelayTimer.LeftTime, 290, 300);
        Assert.InRange(Rest(1).DelayTimer.LeftTime, 90, 100);
        Assert.Equal((900, "penny", 0), (Rest(2).DelayTimer.LeftTime, At(3, 0), gains));

        // A clock that is set back makes no wait longer than a whole one.
        Grid.EnableElement(Grid.GetItem(new(2, 0)));
        // The first two waits had at most 300 and 100 seconds left, so 400 end them unless the
        // step back has made them longer. The third starts from 900 when it is enabled and needs
        // the further 500.
        Pass(-86400);
        Pass(400);
        Assert.Equal((true, true, false), (Rest(0) == null, Rest(1) == null, Rest(2) == null));
        Pass(500);
        Assert.Null(Rest(2));
    }

    [PlayTest(WithGameContent = true)]
    public void A_new_version_of_a_board_mixes_its_presets_with_the_saved_pieces_as_its_resolver_says()
    {
        Start();
        var version = (int)StoredFields.Find(typeof(Board), "currentBoardPresetVersion").Get(Grid);
        JsonObject[] saved = [Cell("quilt", 3, 4), Cell("lace", 1, 5, "{\"act\":false}"), Cell("cardboard-box", 2, 5, $"{{\"act\":true,\"pe\":{{\"id\":{Kind("lace").ID}}}}}")];
        (IBoardResolver Resolver, JsonObject[] Saved, string Expected)[] cases =
        [
            (new BoardResolverDefault(), saved, "sewing-box, 1 quilt, 0 lace, 0 boxed"),
            (new BoardResolverOnlyPreset(), saved, "sewing-box, 0 quilt, 0 lace, 0 boxed"),
            (new BoardResolverOnlySaveFixEmpty(), saved, "quilt, 1 quilt, 1 lace, 1 boxed"),
            (new BoardResolverOnlySaveFixEmpty(), [], "sewing-box, 0 quilt, 0 lace, 0 boxed"),
        ];
        foreach (var (resolver, pieces, expected) in cases)
        {
            StoredFields.Find(typeof(Board), "uniqueResolvers").Set(Grid, new BoardUniqueResolvers[] { new() { id = version, resolver = resolver } });
            Load(version + 1, pieces);
            int Count(string kind) => Grid.Count(piece => piece.Data == Kind(kind));
            // A boxed lace is not counted as lace by Count, so it is looked up through the box
            // that holds it.
            var boxed = Grid.Count(static piece => piece is BoxElement box && box.ParentElement.Data == Kind("lace"));
            Assert.Equal(expected, $"{At(3, 4)}, {Count("quilt")} quilt, {Count("lace")} lace, {boxed} boxed");
        }
    }
}
