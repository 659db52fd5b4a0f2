namespace Vantor.Game;

/// <summary>The button beside the board that counts the ready orders and opens their window.</summary>
public class OpenMergeDeliveryButtonView : UIMergeDeliveryPart
{
    [Stored] Text canCompleteCount;
    [Stored, Description("mode 1 while an order is ready")] ModeSwitcher canCompleteMark;

    public void OpenMergeDeliveryWindow()
    {
        if (CurrentDelivery != null)
            GUIManager.Instance.GetWindow<UIMergeDelivery>().Open(CurrentDelivery, Context);
    }

    public override void Refresh()
    {
        var ready = CurrentDelivery.OpenOrders().FindAll(static order => PlayerItems.Current.CanRemoveItems(order.Tasks)).Count;
        canCompleteMark.Mode = ready > 0 ? 1 : 0;
        canCompleteCount.text = $"{ready}";
    }
}
