namespace Vantor.Game;

/// <summary>Completes when the building's generator has premade orders with these numbers. Otherwise it stays open for good.</summary>
public class TutorialActionCompletePremade : DeliveryTutorialAction
{
    [Description("the numbers of the premade orders")] public int[] id = [];
    [Description("one of them is enough")] public bool completeOnAny;

    protected override void Begin(EntityDelivery building)
    {
        var generator = building.GetTaskGenerator();
        var matches = Array.FindAll(id, number => generator.FindPremade(number) != null).Length;
        if (matches == id.Length || (completeOnAny && matches > 0))
            Complete();
    }
}
