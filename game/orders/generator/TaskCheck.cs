/*
 * Goes through the request list and the premade orders of each generator and reports goods without
 * a price, negative or clashing order IDs, and references to predecessors that do not exist.
 */
namespace Vantor.Game;

/// <summary>Finds generators whose orders would be wrong.</summary>
sealed class TaskCheck : ContentCheck
{
    public override string Rule => "Requested goods have a price, and premade orders have numbers of their own.";

    public override void Run(ContentReport report) => report.ForEach<TaskData>((path, generator) =>
    {
        // A TaskPositionPrice formula replaces the basic price, so goods of its category may lack
        // one.
        foreach (var group in generator.RequestList.SourceList)
            foreach (var item in group.GetItems())
                if (item.BasicPrice <= 0 && !generator.Settings.TaskPositionPrice.IsDefined())
                    report.Add(path, group, nameof(group.Items), $"{item} has no price, so an order cannot work out how many to ask for");
        foreach (var premade in generator.PremadeQuests)
        {
            // Looking up the ID must lead back to the same order, so of two that share an ID at
            // least one is reported.
            if (premade.ID < 0 || generator.FindPremade(premade.ID) != premade)
                report.Add(path, premade, nameof(premade.ID), "a premade order needs an ID that no other order of its generator has");
            foreach (var number in premade.PreviousQuests)
                if (generator.FindPremade(number) == null)
                    report.Add(path, premade, nameof(premade.PreviousQuests), $"{generator} has no premade order {number}");
        }
    });
}
