namespace Vantor.Game;

/// <summary>Raises the level of a converter. It changes nothing by itself: the converter's formulas read the level.</summary>
public class UpgradeConverter : UpgradeData
{
    [Description("has no effect")] public int previewItemCount, previewPrice;

    /// <summary>The price of the goods that the description assumes for an empty converter.</summary>
    public int PreviewPrice => 100;

    protected override void OnActivated() => CheckOwner();

    protected override void OnDeactivated() => CheckOwner();

    void CheckOwner()
    {
        if (Owner is not (null or EntityItemConverter))
            EngineLog.Error($"[UpgradeStorage]: Апгрейд типа {GetType()} не применим для сущности типа {Owner.GetType()}", Owner);
    }
}
