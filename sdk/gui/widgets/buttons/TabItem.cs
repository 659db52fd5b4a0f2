namespace Vantor.SDK;

/// <summary>
/// A tab: `interface/tab`. It exposes its content to binders and passes its number to the code that fills the row of tabs.
/// </summary>
public class TabItem : GUIItem, IViewModel
{
    const string NormalAnimation = "Normal", PressedAnimation = "Pressed";
    static readonly int IsSelectedHash = Maths.Hash("IsSelected");

    [Stored, MayBeLeftOut, Description("plays \"Normal\" and \"Pressed\"")]
    ClipPlayer anims;

    [Stored, MayBeLeftOut, Description("is told \"IsSelected\"")]
    Animator animsNew;

    Action<int> onClick;
    bool exActive;

    public BDSprite Icon { get; } = new();
    public BDString TabName { get; } = new();
    public BDString CountOfNew { get; } = new();
    public BDAction Click { get; } = new();
    public BDEnum<SelectedState> Selected { get; } = new();
    public BDEnum<CountOfNewState> CountState { get; } = new();

    /// <summary>The number of the category that the tab selects.</summary>
    public int CatNo { get; private set; }

    public enum SelectedState
    {
        Unselected,
        Selected,
    }

    public enum CountOfNewState
    {
        Hidden,
        HaveNew,
    }

    /// <param name="_countOfNew">Shown on a badge, if there are any.</param>
    /// <param name="_catNo">What the handler gets.</param>
    public virtual void Init(Sprite _icon, int _countOfNew, bool _activate, int _catNo, Action<int> _onClick, string _name)
    {
        Init();
        (onClick, CatNo) = (_onClick, _catNo);
        ShowCount(_countOfNew);
        TabName.Value = _name;
        Icon.Value = _icon;
        Select(_activate);
    }

    /// <summary>Leaves name and badge as they are.</summary>
    public virtual void Init(Sprite _icon, string _name, bool _activate, int _catNo, Action<int> _onClick)
    {
        Init();
        (onClick, CatNo) = (_onClick, _catNo);
        Icon.Value = _icon;
        Select(_activate);
    }

    /// <param name="_countOfNew">-1 leaves the badge as it is.</param>
    public void Reset(bool _activate, int _countOfNew = -1)
    {
        Select(_activate);
        if (_countOfNew != -1)
            ShowCount(_countOfNew);
    }

    public void OnClick()
    {
        onClick?.Invoke(CatNo);
        Sound.Play("tap");
    }

    protected override void WhenEnabled() => Click.Value = OnClick;

    protected override void WhenDisabled()
    {
        Click.Value = null;
        Select(false);
    }

    void ShowCount(int count)
    {
        CountState.Value = count < 1 ? CountOfNewState.Hidden : CountOfNewState.HaveNew;
        if (count >= 1)
            CountOfNew.Value = count.ToString();
    }

    void Select(bool activate)
    {
        if (activate == exActive)
            return;
        exActive = activate;
        anims.Play(activate ? PressedAnimation : NormalAnimation);
        animsNew.SetBool(IsSelectedHash, activate);
        Selected.Value = activate ? SelectedState.Selected : SelectedState.Unselected;
    }
}
