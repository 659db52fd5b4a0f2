namespace Vantor.Game;

/// <summary>
/// The root of the main interface. <see cref="GUIManager"/> decides which named parts are visible, and this class moves the pieces that belong
/// to them in and out.
/// </summary>
public partial class UIMainInterface : SceneComponent
{
    static readonly int IsVerticalHash = Maths.Hash("IsVertical");

    [Stored, Description("gets a flag for each part name that it declares, and the flag IsVertical")]
    Animator hideAnimation;

    [Stored, Description("the pieces that slide in and out")]
    List<UIPartTransform> tweeners = [];

    readonly Dictionary<string, int> animatorUsedFlags = [];
    readonly Dictionary<string, List<UIPartTransform>> tweenerUsedFlags = [];

    /// <summary>Raised after a profile has loaded, a level has been announced or a window has closed.</summary>
    public static event Action callRefresh;

    /// <summary>The enabled main interface, or null.</summary>
    public static UIMainInterface MainInterface { get; private set; }

    public Canvas myCanvas { get; private set; }

    public static void Refresh() => callRefresh?.Invoke();

    /// <summary>How far a piece has slid away from its place, in units of the interface; null for what is no part of it.</summary>
    internal static Vector2? FindSlide(Transform piece) =>
        MainInterface == null ? null : MainInterface.tweeners.Find(part => piece.IsChildOf(part.Transform))?.Slide;

    public void UpdateUIParts(string partName, bool show)
    {
        if (animatorUsedFlags.TryGetValue(partName, out var hash))
            hideAnimation.SetBool(hash, show);
        if (tweenerUsedFlags.TryGetValue(partName, out var pieces))
            foreach (var piece in pieces)
                piece.SetVisible(partName, show, true);
    }

    public void UpdateOrientation()
    {
        if (hideAnimation != null)
            hideAnimation.SetBool(IsVerticalHash, !GUIManager.IsLandscape);
        foreach (var button in SceneObject.GetAllBelow<EnhancedButton>())
            button.UpdateScale();
    }

    protected override void WhenCreated()
    {
        myCanvas = SceneObject.GetAbove<Canvas>();
        for (var i = tweeners.Count - 1; i >= 0; i--)
            if (!tweeners[i].Init(this))
                tweeners.RemoveAt(i);
        foreach (var part in GUIManager.UIParts)
        {
            foreach (var parameter in hideAnimation != null ? hideAnimation.Parameters : [])
                if (parameter.Name == part)
                    animatorUsedFlags[part] = Maths.Hash(part);
            tweenerUsedFlags[part] = tweeners.FindAll(piece => piece.ShowIf.Contains(part) || piece.HideIf.Contains(part));
        }
    }

    protected override void WhenEnabled()
    {
        MainInterface = this;
        Player.OnLoaded += OnPlayerLoaded;
        Player.OnLevelUpAnimation += OnLevelAnnounced;
        GUIManager.OnUIVisibilityChanged += UpdateUIParts;
        GUIManager.OnDimentionChangeGlobal += UpdateOrientation;
        GUIManager.OnWindowClosed += OnWindowClosed;
        UpdateOrientation();
        if (Player.Current != null && Player.Current.IsLoadedSuccessfully)
            OnPlayerLoaded(Player.Current, false);
    }

    protected override void WhenDisabled()
    {
        foreach (var piece in tweeners)
            piece.SetVisible(false, false);
        if (MainInterface == this)
            MainInterface = null;
        Player.OnLoaded -= OnPlayerLoaded;
        Player.OnLevelUpAnimation -= OnLevelAnnounced;
        GUIManager.OnUIVisibilityChanged -= UpdateUIParts;
        GUIManager.OnDimentionChangeGlobal -= UpdateOrientation;
        GUIManager.OnWindowClosed -= OnWindowClosed;
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad)
    {
        foreach (var piece in tweeners)
        {
            piece.SetVisible(false, false);
            piece.ResetVisible(true);
        }
        Refresh();
    }

    void OnLevelAnnounced(Player player, int level) => Refresh();

    void OnWindowClosed(WindowBase window) => Refresh();
}
