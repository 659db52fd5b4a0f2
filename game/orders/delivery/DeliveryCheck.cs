namespace Vantor.Game;

/// <summary>Finds delivery buildings that could not make an order.</summary>
sealed class DeliveryCheck : ContentCheck
{
    public override string Rule => "A delivery building has targets, and each target has a generator.";

    public override void Run(ContentReport report) => report.ForEach<EntityData>((path, type) =>
    {
        if (type.SerializedBahaviour is EntityDelivery building
            && (building.DeliveryTargets.Length == 0 || Array.Exists(building.DeliveryTargets, static target => target.Generator == null)))
            report.Add(path, "a delivery building needs deliveryTargets, each with a TaskId");
    });
}
