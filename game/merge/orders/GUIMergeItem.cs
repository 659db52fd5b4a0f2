/*
 * Init fills the cell from an item and the completion flag that its caller worked out, and stores
 * the building and the item's piece, which a click on the hint button needs later.
 */
namespace Vantor.Game;

/// <summary>A piece that an order card asks for.</summary>
public class GUIMergeItem : GUIItem
{
    [Stored] Image icon;
    [Stored] Text name;
    [Stored, MayBeLeftOut, Description("shows a count above 1")] Text countText;
    [Stored] Button hint;
    [Stored, Description("mode 1 when the player has enough")] ModeSwitcher mark;

    MergeContext context;
    ElementData element;

    public void Init(MergeContext context, ItemData item, bool isCompleted, double count = 1)
    {
        (this.context, element) = (context, ElementDatabase.GetElementDataFromItemData(item));
        name.text = item.Label;
        icon.Sprite = item.Icon;
        countText.text = count > 1 ? $"{count}" : "";
        mark.Mode = isCompleted ? 1 : 0;
        Init();
    }

    public void ShowHint()
    {
        // After Init with a null building a click does nothing, since there is no board to show.
        if (context != null)
            MergeItemHintWindow.Show(context.Board, element);
    }

    protected override void WhenCreated() => hint.Clicks.Add(ShowHint);
}
