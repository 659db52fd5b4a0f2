namespace Vantor.Game;

/// <summary>An item cell for a merge piece. It shows the piece's level and whether one is on the board, and its hint is the merge hint window.</summary>
public class MergeItemPrefab : ItemPrefabCustom
{
    [Stored, MayBeLeftOut] Text levelText;
    [Stored] Button hint;
    [Stored, Description("mode 1 while such a piece is on the board")] ModeSwitcher onBoardMode;

    Board _board;
    ElementData _usedElement;

    public static void OpenHint(ElementData element)
    {
        var context = MergeContext.Current;
        if (context != null)
            MergeItemHintWindow.Show(context.Board, element);
    }

    public override void Init(ItemData entry, Color color, string text, bool isActive = true, bool useFontColorSettings = true)
    {
        var isNamed = entry != null && !string.IsNullOrEmpty(text) && text != entry.Label;
        base.Init(entry, color, !isNamed ? text : string.IsNullOrEmpty(Mask) ? $"{text} {entry.Label}" : ApplyMask(text, entry.Label), isActive, useFontColorSettings);
        ShowElement();
    }

    public override void Init(IItem item, string mode = "")
    {
        base.Init(item, mode);
        ShowElement();
    }

    public override void ShowHint()
    {
        if (showHint && _usedElement != null)
            OpenHint(_usedElement);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (hint != null)
            hint.Clicks.Add(ShowHint);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Follow(null);
    }

    void ShowElement()
    {
        _usedElement = ElementDatabase.GetElementDataFromItemData(Entry);
        levelText.text = _usedElement == null ? "" : Language.Get("level_num", $"{Math.Max(0, MergeTools.FindInChain(Entry).Index) + 1}");
        var context = MergeContext.Current;
        Follow(context == null || onBoardMode == null ? null : context.Board);
        Refresh(null);
    }

    void Follow(Board board)
    {
        _board?.OnElementAdded -= Refresh;
        _board?.OnElementRemoved -= Refresh;
        _board = board;
        _board?.OnElementAdded += Refresh;
        _board?.OnElementRemoved += Refresh;
    }

    void Refresh(IElement changed)
    {
        if (onBoardMode != null)
            onBoardMode.Mode = _board?.GetAvailiableCount(_usedElement) > 0 ? 1 : 0;
    }
}
