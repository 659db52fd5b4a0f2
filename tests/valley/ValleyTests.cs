namespace Cloverfold.Tests;

public class ValleyTests
{
    /// <summary>The first minute in the valley: the barn answers a tap, and a bench stays where it was carried.</summary>
    [PlayTest(WithGameContent = true)]
    public void Things_answer_taps_and_stay_where_they_were_left()
    {
        Open();
        Tap("Barn");
        Assert.Contains(SoundOutput.Playing, source => source.Clip.ObjectName.StartsWith("tap-wood"));
        // Animals walk about, on no cell of the map.
        Tap("Cow 1");
        Assert.Contains(SoundOutput.Playing, source => source.Clip.ObjectName.StartsWith("cow"));

        var goal = new Vector3(-6.5f, 0, 3.5f);
        Carry("Bench", goal);
        Assert.Equal(goal, PlaceOf("Bench"));

        // There is no room in the wheat: it comes to rest beside it.
        Carry("Bench", PlaceOf("Field 1"));
        var place = PlaceOf("Bench");
        Assert.NotEqual(PlaceOf("Field 1"), place);
        Assert.True(Map.CheckFreeSpace(Thing("Bench"), place));
        Tap("Bench");
        Play.Tap("Turn");

        Player.Current.Save(true);
        Restart();
        Open();
        Assert.Equal(place, PlaceOf("Bench"));
        Assert.True(Thing("Bench").IsFlipped);

        ThingPlaces.Tidy();
        Assert.Equal(new Vector3(-6.5f, 0, 6.5f), PlaceOf("Bench"));
    }

    static void Open()
    {
        SceneStore.Load("valley", additive: false);
        Play.Wait(3);
        // Hens walk into the way as they like, and would take the taps.
        for (var i = 1; i <= 3; i++)
            Play.Find("Hen " + i).SetActive(false);
    }

    static ValleyThing Thing(string name) => Play.WaitFor("Things/" + name).Get<ValleyThing>();
    static Vector3 PlaceOf(string name) => Thing(name).Transform.Position;

    /// <summary>A little above its foot.</summary>
    static Vector2 OnScreen(string name) => World.OnScreen(PlaceOf(name) + new Vector3(0, 0.2f, 0));

    static void Tap(string name)
    {
        Play.Tap(OnScreen(name));
        Play.Wait(0.2f);
    }

    static void Carry(string name, Vector3 goal)
    {
        Play.Press(OnScreen(name));
        Play.Wait(1.2f);
        // It floats above the pointer.
        for (var i = 0; i < 3 && Map.DraggedObject != null; i++)
        {
            Play.MoveTo(World.OnScreen(GameCamera.PointMouse() + goal - PlaceOf(name)));
            Play.Wait(0.2f);
        }
        Play.Release();
        Play.Wait(0.5f);
    }
}
