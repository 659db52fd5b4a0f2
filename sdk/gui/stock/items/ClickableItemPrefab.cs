/*
 * Shows an item with a coloured label and pulses its icon on request. Both Init forms end in Show,
 * which fills the cell and then colours the text. The pulse relies on the tween that WhenCreated
 * sets up, so MaximazeIcon needs a created cell.
 */
namespace Vantor.SDK;

/// <summary>An item cell with a plain count whose icon can pulse: `interface/pulse-cell`.</summary>
public class ClickableItemPrefab : ItemPrefab
{
    [Stored] ScaleTween iconScaleTweener;

    public int ItemId => EntryID;

    public void Init(int id, int count, int need)
    {
        showHint = true;
        Show(ItemDatabase.Get(id), count < need ? BadColor : GoodColor, $"{count}/{need}");
    }

    /// <summary>
    /// A null text becomes empty before masking, so the mask x{0} shows just "x".
    /// </summary>
    public void Init(ItemData itemData, Color color, string text = null) => Show(itemData, color, ApplyMask(text ?? ""));

    /// <summary>The icon grows and shrinks back.</summary>
    public void MaximazeIcon()
    {
        iconScaleTweener.ResetToBeginning();
        iconScaleTweener.PlayForward();
    }

    public void MinIcon() => Image.Transform.LocalScale = Vector3.One;

    public override void ShowHint()
    {
        if (showHint && WindowBase.GetElement<UIItemHint>() is var hint && hint != null)
            hint.Init(new Item(ItemId, 0), Transform);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        (iconScaleTweener.from, iconScaleTweener.to) = (Vector3.One, new Vector3(1.2f));
        (iconScaleTweener.Method, iconScaleTweener.Duration) = (TweenMethod.EaseInOut, 0.15f);
        // Runs at the end of both directions; the test lets only the forward run turn back, so the
        // pulse stops after one cycle.
        iconScaleTweener.AddFinished(() =>
        {
            if (iconScaleTweener.Direction > 0)
                iconScaleTweener.PlayReverse();
        });
    }

    // Only the letters take the colour; their outline stays.
    void Show(ItemData item, Color color, string text)
    {
        Init(item == null ? null : item.Icon, item, text, false);
        // Comes after Init, which can restore an earlier label colour through EndDisplay.
        Text.Color = color;
    }
}
