using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

/// <summary>Uses tools on obstacles and plants as a player does.</summary>
static class Clearing
{
    /// <summary>Empties the valley, and puts these types in a row on the grass of the Home Yard.</summary>
    public static EntityCollectable[] Row(params string[] types)
    {
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            if (!entity.IsDestroyed)
                entity.Destroy();
        var x = -10.5f;
        var row = Array.ConvertAll(types, type => (EntityCollectable)EntityBase.Create(Valley.Type(type), new(x += 1, 0, 8.5f)));
        Play.Wait(0.5f);
        return row;
    }

    /// <summary>Taps the first entity, drags the tool over all of them and waits until it has done its work. Null is the basket.</summary>
    public static void Use(string tool, params EntityBase[] entities)
    {
        Valley.Tap(entities[0]);
        Play.Look($"{entities[0].name} tapped");
        Stroke(tool, entities);
        Play.Wait(0.15f);
        Play.Look($"{entities[0].name} struck");
        Play.Wait(1.2f);
    }

    public static void FillShed(int roomLeft)
    {
        var shed = PlayerItems.Current.GetStorage("shed");
        Give("brick", shed.Capacity - shed.CurrentWeight - roomLeft);
    }

    /// <summary>Buys what the next payment lacks for gems. The returned list then names what was missing.</summary>
    public static List<string> AnswerShortage(Action beforeAccepting = null)
    {
        var asked = new List<string>();
        Payment.OnConfirmationRequested += (items, accept, _, _, _) =>
        {
            if (asked.Count > 0)
                return;
            asked.AddRange(items.ConvertAll(item => item.ToString()));
            Delay.CallIn(() =>
            {
                beforeAccepting?.Invoke();
                accept();
            }, 0.5f);
        };
        return asked;
    }
}
