namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Hands goods to whoever walks about with a wish, and sends away a guest who has waited for six hours.</summary>
sealed class ServingGuests : Activity
{
    readonly Patience patience = new(hours: 6);

    public override Turns Turn => Turns.Orders;

    static List<EntityNPC> Waiting => PlayerEntities.Current.GetEntities<EntityNPC>(static one => one.IsWaitingForQuest && one.HasWish && one.ViewGameObject != null);

    public override void Ask(Needs needs) => Waiting.ForEach(guest => needs.Add(guest.Quest.Tasks));

    public override bool Act()
    {
        var acted = false;
        var stale = patience.Stale(Waiting, Describe);
        foreach (var guest in Waiting)
        {
            // A wish may have ended while another guest was served.
            if (guest.Quest == null)
                continue;
            var (wish, text) = (guest.Quest, Describe(guest));
            var canServe = Needs.CanSpare(wish.Tasks);
            if (canServe || stale.Contains(guest))
                acted |= Try((canServe ? "serves " : "refuses ") + text, () =>
                {
                    Hands.Tap(guest);
                    var window = Hands.Opened<UIMobsInterface>();
                    Hands.WaitForCamera();
                    if (window.currentEntity != guest)
                        return false;
                    if (canServe)
                        Hands.Drag(SimulatedPlayer.PlaceOf(window.SceneObject.GetBelow<DragItemPrefab>().SceneObject), World.OnScreen(guest.Position + new Vector3(0, 0.5f, 0)));
                    else
                        Hands.Tap("Refuse");
                    return Hands.WaitUntil(() => guest.Quest != wish || !guest.IsWaitingForQuest, 3);
                });
        }
        return acted;
    }

    static string Describe(EntityNPC guest) => $"{guest.name}: " + string.Join(", ", guest.Quest.Tasks.Select(static task => $"{task.Data.ObjectName} x{task.Count}"));
}
