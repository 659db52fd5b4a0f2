namespace Cloverfold.Tests;

public class SpaceTests
{
    [PlayTest(WithGameContent = true)]
    public void Positions_go_from_the_map_to_the_interface_and_back()
    {
        World.Open();
        AssetStore.Load<SceneObject>("interface/root").Clone(null);
        Play.Wait(0.3f);
        var ground = new Vector3(1.5f, 0, 2.5f);
        var element = new SceneObject("Icon", typeof(RectTransform));
        element.Transform.SetParent(GUIManager.RectTransform, false);

        element.Transform.Position = GUIManager.PositionConvert(ground, CoordSpace.WorldSpace, CoordSpace.UISpace);
        Assert.True(Vector2.Distance(World.OnScreen(ground), SimulatedPlayer.PlaceOf(element)) < 0.1f);
        Assert.Equal(0, element.Transform.LocalPosition.Z, 0.01f);
        Near(ground, GUIManager.PositionConvert(element, CoordSpace.WorldSpace));
        var local = GUIManager.PositionConvert(ground, CoordSpace.WorldSpace, (RectTransform)element.Transform);
        Near(element.Transform.LocalPosition, new(local, 0));
        Near(element.Transform.Position, GUIManager.PositionConvert(new Vector3(local, 0), CoordSpace.UISpaceLocal, CoordSpace.UISpace));

        var follower = new GUIManager.MultispacePosition(element.Transform);
        EngineObject.DestroyNow(element);
        Near(ground, follower.GetPosition(CoordSpace.WorldSpace));
    }

    static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.02f, $"{expected} {actual}");
}
