namespace Cloverfold.Tests;

/// <summary>Goes to Pretzel's Hollow and back as a player does. The game must have been opened with <c>Valley.Open("main")</c>.</summary>
static class Hollow
{
    public static bool IsHere => SceneData.GetKey() == "hollow";

    /// <summary>The button with which the player agrees to hand items over.</summary>
    public static SceneObject ConfirmButton => Hands.Opened<UIDialog>().SceneObject.GetAllBelow<Button>().Find(static button => button.ObjectName != "Close").SceneObject;

    public static void Enter() => Pass("hollow-sign", "hollow");

    public static void Leave() => Pass("home-sign", "valley");

    /// <summary>Drags the map to a scene event and taps it.</summary>
    public static void Tap(string guid)
    {
        var target = Event.FindByGUID(guid);
        Hands.Reach(target.Position);
        // A neighbour may be walking past.
        Vector2? point = null;
        if (!Hands.WaitUntil(() => (point = Hands.VisiblePoint(target.SceneObject, target.Position, target.Size)) != null))
            throw new InvalidOperationException($"The event {guid} is hidden. Open: {Hands.Window}.");
        Hands.Tap(point.Value);
    }

    static void Pass(string signpost, string scene)
    {
        Valley.WaitForEntities(() =>
        {
            Tap(signpost);
            if (!Hands.WaitUntil(() => SceneData.GetKey() == scene, 3))
                throw new InvalidOperationException($"The signpost does not lead to the {scene}. Open: {Hands.Window}.");
        });
        Hands.WaitForCurtain();
        Hands.WaitForCamera();
    }
}
