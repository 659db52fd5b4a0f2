namespace Cloverfold.Tests;

/// <summary>Opens the rooms of Clover House and works in them as a player does.</summary>
static class CloverHouse
{
    public static IRoom Room(string name) => InteriorController.Current.GetRoomByName(name);

    public static UIInteriorWindow Window => WindowBase.GetElement<UIInteriorWindow>();

    public static List<SceneObject> Bubbles => Marked("room-step");

    public static List<SceneObject> Looks => Marked("room-look");

    public static SceneObject Brush => Marked("room-brush") is [var brush] ? brush : null;

    /// <summary>Finishes the first stages of a room for free.</summary>
    public static void Finish(string name, int steps = int.MaxValue)
    {
        var room = Room(name);
        foreach (var stage in room.Data.stages[..Math.Min(steps, room.Data.stages.Count)])
            room.PickVariantInStage(stage, room.Data.GetMinorUpgrade(stage.name));
    }

    public static void Tap(SceneObject shown)
    {
        Play.Tap(SimulatedPlayer.PlaceOf(shown));
        Play.Wait(0.9f);
    }

    /// <summary>Drags the brush sideways by so many pixels.</summary>
    public static void Swipe(float distance = 150)
    {
        var start = SimulatedPlayer.PlaceOf(Brush);
        Play.Drag(start, start + new Vector2(distance, 0));
        Play.Wait(0.9f);
    }

    /// <summary>Returns the name of the sprite that a slot of a view shows, or null.</summary>
    public static string Shown(InteriorView view, string slot) =>
        view.Parts[slot].Transform.SceneObject is { ActiveSelf: true } shown ? shown.Get<Image>().Sprite.ObjectName : null;

    static List<SceneObject> Marked(string marker) => DynamicTarget.Find(marker)?.ConvertAll(static target => target.SceneObject) ?? [];
}
