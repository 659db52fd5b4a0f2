/*
 * Supplies the slot price formula that ComponentJobQueueData evaluates, and a collector picture
 * that falls back to the owner's default.
 */
namespace Vantor.SDK;

/// <summary>What the job queues of one category have in common.</summary>
public class ComponentJobQueueSettings : ComponentSettings<ComponentJobQueue>
{
    /// <summary>
    /// With 2 basic slots, the fourth slot has i = 2 and costs 20 by default.
    /// </summary>
    [Description("the gems that a slot costs; i is 1 for the first slot beyond the basic ones")]
    public Expression SlotPrice = new("i * 10");

    [Description("the picture that the player drags over finished products; left out, the default one")]
    public Sprite CustomCollector;

    public Sprite CollectorImage => CustomCollector != null ? CustomCollector : Owner.DefaultCollector;
}
