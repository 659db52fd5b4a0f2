namespace Vantor.Game;

/// <summary>Marks a piece that an order of its board asks for.</summary>
public class UIElementDeliveryTarget : UIWantedElementMark
{
    protected override bool IsWanted(ItemData item) => MergeDeliveryConnector.Instance != null && MergeDeliveryConnector.Instance.CurrentDelivery.Wants(item);

    protected override void OnInitialize()
    {
        MergeDeliveryConnector.OnLoadDeliveryData += UpdateTasks;
        DeliveryController.OnGenerate += UpdateTasks;
        Tasks.OnGlobalUpdate += UpdateTasks;
        base.OnInitialize();
    }

    protected override void OnDeInitialize()
    {
        MergeDeliveryConnector.OnLoadDeliveryData -= UpdateTasks;
        DeliveryController.OnGenerate -= UpdateTasks;
        Tasks.OnGlobalUpdate -= UpdateTasks;
        base.OnDeInitialize();
    }

    void UpdateTasks(object cause) => Refresh();
}
