namespace Cloverfold.Tests;

/// <summary>Plays on the merge board of the real valley. Pieces are named as in content/databases/merge-pieces.yaml.</summary>
static class Attic
{
    static readonly List<string> errors = [];

    public static MergeContext Context => Valley.Find<MergeContext>("attic");
    public static Board Grid => Context.Board;
    public static UIMerge Window => WindowBase.GetElement<UIMerge>();
    public static EntityDelivery Orders => Valley.Find<EntityDelivery>("attic-orders");

    /// <summary>Starts a game at a level, with the attic mended and the bubbles switched off.</summary>
    public static void Start(int level = 7)
    {
        EngineLog.Written += static (text, trace, severity) =>
        {
            if (severity is LogLevel.Error or LogLevel.Exception)
                errors.Add(text);
        };
        Valley.Open();
        Player.Current.level = level;
        Ruins.Mend("attic");
        Context.BubbleSpawner.spawnerEnable = false;
        Play.Frames(3);
    }

    public static void Enter()
    {
        Assert.True(Window.Open(Context));
        Play.Wait(1.2f);
    }

    public static ElementData Kind(string name) => ElementDatabase.Get(name);

    public static IElement Put(string name, int x, int y)
    {
        var piece = Kind(name).GetElementCopy();
        Grid.Remove(new Int2(x, y));
        Grid.Add(piece, new Int2(x, y));
        return piece;
    }

    /// <summary>The name of the piece in a cell, or an empty text.</summary>
    public static string At(int x, int y) => Grid.GetItem(new Int2(x, y))?.ToString() ?? "";

    public static Vector2 PointOf(Int2 cell)
    {
        var view = Window.UIBoard;
        var area = (RectTransform)view.Transform;
        var local = view.GetPositionFromLayout(cell) + new Vector2(-area.Size.X, area.Size.Y) / 2;
        var point = GUIManager.Camera.WorldToScreen(area.ToWorld(new Vector3(local, 0)));
        return new Vector2(point.X, point.Y);
    }

    public static void Tap(int x, int y) => Play.Tap(PointOf(new(x, y)));

    /// <summary>Drags as quickly as a hand can, and does not wait afterwards.</summary>
    public static void Drag(int x, int y, int toX, int toY) => Drag(PointOf(new(x, y)), PointOf(new(toX, toY)));

    public static void Drag(Vector2 from, Vector2 to)
    {
        Play.Press(from);
        Play.MoveTo(Vector2.Lerp(from, to, 0.4f));
        Play.MoveTo(to);
        Play.Release();
    }

    /// <summary>Taps a button of the topmost window that has one, and waits for what it opens.</summary>
    public static void Press(string path) => Hands.Tap(path);

    public static void Pass(int seconds)
    {
        Hands.Think(seconds);
        Play.Wait(1.2f);
    }

    /// <summary>Fails unless every piece has one view, that stands on its cell, and no error was logged.</summary>
    public static void AssertViewsMatch()
    {
        Play.Wait(0.6f);
        Assert.Empty(errors);
        var view = Window.UIBoard;
        Assert.Equal(Grid.Count, view.SceneObject.GetAllBelow<UIBoardElement>().Count);
        foreach (var piece in Grid)
            Assert.True(Vector2.Distance(view.GetPositionFromLayout(piece), view.ViewOf(piece).Position) < 0.5f, $"The {piece} is not on its cell.");
    }
}
