namespace Cloverfold.Tests;

/// <summary>Plays the guests in the real valley.</summary>
static class Gate
{
    public static UIMobsInterface Window => GUIManager.Instance.GetWindow<UIMobsInterface>();
    public static List<EntityCustomer> Guests => EntityCustomer.Customers.FindAll(static guest => guest.IsWaitingForQuest);

    /// <summary>Starts a game at level 4 with a working bakery, and waits for the first two guests.</summary>
    public static void Open(string scene = "valley")
    {
        Farm.Open(3, scene);
        Ruins.Mend("windmill");
        Farm.Build("bakery");
        Farm.Give("bread", 12);
        Player.Current.level = 4;
        WaitForGuests(2);
    }

    public static void WaitForGuests(int count) => WaitUntil(() => Guests.Count == count);

    public static void WaitUntil(Func<bool> isTrue)
    {
        for (var waited = 0f; !isTrue(); waited += 0.25f)
        {
            Assert.True(waited < 40, string.Join(", ", EntityCustomer.Customers.ConvertAll(static guest => $"{guest.name} {guest.CurrentEntityState} at {guest.Position}")));
            Play.Wait(0.25f);
        }
    }

    public static void Talk(EntityCustomer guest)
    {
        // Two guests may stand one behind the other, so the test stops this one and taps it when the other has passed.
        guest.StopMoving();
        WaitUntil(() => Guests.TrueForAll(other => other == guest || Vector3.Distance(other.Position, guest.Position) > 1));
        Valley.Tap(guest);
        // A second tap on the same spot steps on to the mailbox by the gate, and a third comes back to the guest.
        if (Hands.Window is UIDialog)
        {
            Hands.Close();
            Valley.Tap(guest);
        }
        Play.Wait(1);
        Assert.Equal([guest], Window.GetTargets());
    }

    /// <summary>Drags the goods from the open window onto the guest.</summary>
    public static void HandOver()
    {
        var cell = Window.SceneObject.GetBelow<DragItemPrefab>();
        Pupil.Drag([SimulatedPlayer.PlaceOf(cell.SceneObject), World.OnScreen(Window.currentEntity.Position + new Vector3(0, 0.5f, 0))]);
        Play.Wait(0.5f);
    }

    public static void GiveGoodsFor(EntityNPC guest) => PlayerItems.Current.AddItems(guest.Quest.Tasks, null, ProcessMethod.NoCheck, DisplayType.Hidden);
}
