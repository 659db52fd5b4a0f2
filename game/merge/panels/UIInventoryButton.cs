namespace Vantor.Game;

/// <summary>Opens the inventory, and parks a piece that is dropped on it.</summary>
public class UIInventoryButton : UISelectedDragListener
{
    [Stored] Button inventoryButton;
    [Stored, Description("the drop zone is the diamond inside this rectangle")] RectTransform _boxRect;
    [Stored, MayBeLeftOut] Animator animator;
    [Stored, Sound] string removeSound = "";
    [Stored, Description("flags of the animator")] string dragging = "dragging", active = "active", full = "full";
    [Stored, Description("the key of the message when the inventory is full")] string isFullTag = "buy_cell2";

    bool IsOverZone => Selected != null && _boxRect.ToLocal(Selected.Transform.Position) is var local
        && Math.Abs(local.X) + Math.Abs(local.Y) <= _boxRect.Size.X / 2;

    public void OpenInventory() => GUIManager.Instance.GetWindow<UIInventory>().Open(Inventory, Board);

    protected override void WhenCreated() => inventoryButton.Clicks.Add(OpenInventory);

    protected override void OnElementSelected(IElement element)
    {
        // The dragged piece may have left the board without a drop.
        ClearFlags();
        base.OnElementSelected(element);
    }

    protected override void OnDragBegin()
    {
        animator.SetBool(dragging, Selected.Element.CanMove);
        animator.SetBool(full, !Inventory.CanAdd(Selected.Element));
    }

    protected override void OnDrag() => animator.SetBool(active, IsOverZone);

    protected override void OnDragEnd()
    {
        ClearFlags();
        if (!IsOverZone || Draggable.WasCancelled)
            return;
        var element = Selected.Element;
        if (Inventory.CanAdd(element) && !element.IsBubble && Board.Remove(element))
        {
            Inventory.Add(element);
            Sound.Play(removeSound);
        }
        else if (Inventory.IsFull && Language.Has(isFullTag))
            Messages.Show(isFullTag.Localize(), 1);
    }

    void ClearFlags()
    {
        animator.SetBool(active, false);
        animator.SetBool(dragging, false);
    }
}
