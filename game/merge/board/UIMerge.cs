namespace Vantor.Game;

/// <summary>The window of a merge board. Its parts derive from <see cref="UISubMergeElement"/>.</summary>
public class UIMerge : EntityWindowBase
{
    // The backdrop reaches this far beyond the screen, so that its smoothed edge is not seen.
    const float BackdropMargin = 2;

    [Stored] UIBoard _board;
    [Stored, Description("is scaled until it fills the screen in one direction")] RectTransform stage;
    [Stored, Description("is scaled evenly until it covers the screen")] RectTransform backdrop;

    /// <summary>The window closes only if there is no handler or one of them returns true.</summary>
    public Func<bool> OnCanClose;

    public MergeContext Context { get; private set; }
    public UIBoard UIBoard => _board;

    /// <summary>The window that shows, or showed last, a board of that type. Without a type, the first merge window. May be null.</summary>
    public static UIMerge Find(EntityData boardType) => boardType == null
        ? GetElement<UIMerge>()
        : (UIMerge)ExistingOrdered.Find(window => window is UIMerge merge && merge.Context != null && merge.Context.EntityData == boardType);

    /// <summary>Opens a board, or shows its building on the map while that is a ruin.</summary>
    public static void Visit(MergeContext context)
    {
        if (context == null)
            return;
        GUIManager.Instance.CloseAllWindows(false);
        if (!context.CanBePlayed || !EntityGUIManager.OpenEntityInterface(context))
            GameCamera.Instance.ShowObject(context, null, true, Vector3.Zero, true);
    }

    public override bool Open(EntityBase entity)
    {
        if (IsOpened || entity is not MergeContext { CanBePlayed: true } context)
            return false;
        // The parts of a window that is still closing listen to the old board.
        AnimatorFinish();
        Context = context;
        return base.Open(entity);
    }

    public override void _OpenFromUI() => Visit(MergeContext.Current);

    public override void OnOpen()
    {
        Context.OnThisEntityDestroy += OnContextDestroyed;
        FitStage();
        base.OnOpen();
    }

    public override void OnClose() => Context.OnThisEntityDestroy -= OnContextDestroyed;

    protected override bool TryOpen() => Context != null && Context.CanBePlayed;

    protected override bool TryClose() => OnCanClose.Execute(ExGenericDelegates.FuncMode.Any, true);

    protected override void WhenResized() => FitStage();

    void FitStage()
    {
        var screen = ((RectTransform)Transform).Size;
        if (SceneObject.Get<UprightLayout>() is var layout && layout != null)
            layout.Apply();
        if (stage != null)
            stage.LocalScale = new Vector3(Math.Min(screen.X / stage.Size.X, screen.Y / stage.Size.Y));
        if (backdrop != null)
        {
            var cover = (screen + new Vector2(2 * BackdropMargin)) / backdrop.Size;
            backdrop.LocalScale = new Vector3(Math.Max(cover.X, cover.Y));
        }
    }

    void OnContextDestroyed(bool isClearing)
    {
        if (this == null)
            return;
        GUIManager.Instance.CloseAllWindows(false);
        Close(true);
        AnimatorFinish();
    }
}
