namespace Cloverfold.Tests;

/// <summary>A small world for tests, seen by the game's own camera: a map of 20 × 20 cells around the origin.</summary>
static class World
{
    public static GameCamera Camera => GameCamera.Instance;

    /// <summary>How far the view's middle is from the origin.</summary>
    public static Vector3 Middle => Camera.GetPosition();

    /// <summary>Makes it and waits until the opening zoom is over.</summary>
    public static void Open(bool withInterface = false)
    {
        if (withInterface)
            AssetStore.Load<SceneObject>("interface/root").Clone(null);
        else
            new SceneObject("Hub", typeof(PointerHub));
        AssetStore.Load<SceneObject>("world/camera").Clone(null);
        AssetStore.Load<SceneObject>("world/map").Clone(null);
        Play.Wait(1.5f);
    }

    public static Thing Put(float x, float z, Vector3 size)
    {
        var thing = new SceneObject("Thing").Add<Thing>();
        thing.Transform.Position = new(x, 0, z);
        thing.Size = size;
        Play.Frames(2);
        return thing;
    }

    /// <summary>Where a point of the world is on the screen.</summary>
    public static Vector2 OnScreen(Vector3 point)
    {
        var seen = GameCamera.Camera.WorldToScreen(point);
        return new(seen.X, seen.Y);
    }

    /// <summary>Stands on the map, counts its taps and can be moved.</summary>
    public sealed class Thing : MapCollider, IMapObjectDraggable, IMapObjectSafety, INodeChecker
    {
        public int Taps;
        public bool UseSafety { get; set; }
        public bool Draggable => true;
        public List<INodeChecker> GetNodeCheckers() => [this];
        public bool IsAvailable(IMapObject mapObject, Node node) => node.IsFree(mapObject)
            && (!UseSafety || SafetyZones.GetSafetyObjects(node) is not { } owners || owners.Contains(mapObject));
        public void OnDragStart() { }
        public void OnDragEnd() { }

        public override void OnTap() => Taps++;
        public override void OnTapCharged() => Map.Instance.StartDrag(this);
    }
}
