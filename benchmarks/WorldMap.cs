namespace Cloverfold.Bench;

static class WorldMap
{
    static readonly HeadlessWindow window = new();

    [Figure("tap picked among 2,000 objects of the map", 0.1, "ms")]
    static double Pick()
    {
        Open(3);
        // People who walk about have shapes of their own.
        for (var i = 0; i < MapCollider.Existing.Count; i += 10)
            MapCollider.Existing[i].IsDynamic = true;
        var picks = 0;
        return Median.Run(500, () => picks += Map.GetScreenPointObjectAuto() == null ? 0 : 1, () =>
        {
            Aim(new(picks % 9 - 4.3f, 0, picks % 7));
            Frame();
        }) * 1000;
    }

    [Figure("frame that moves a dragged object by a cell", 0.2, "ms")]
    static double Drag()
    {
        var dragged = Open(3);
        // Without a hub the press does not reach the world, so it only holds the object.
        EngineObject.DestroyNow(PointerHub.Current);
        window.PointerHeld = true;
        Frame();
        Map.Instance.StartDrag(dragged);
        const int steps = 50;
        var moved = 0;
        Map.OnDragCellProgress += (_, _, _) => moved++;
        var time = Median.Run(20, () =>
        {
            for (var i = 0; i < steps; i++)
            {
                Aim(new(i % 5, 0, 0));
                Frame();
            }
        });
        return moved >= steps * 19 ? time / steps * 1000 : throw new InvalidOperationException($"The object moved only {moved} times.");
    }

    [Figure("free place found for a new object on a full map", 5, "ms")]
    static double FreePlace()
    {
        var mover = Open(3);
        var place = Vector3.Zero;
        return Median.Run(200, () => Map.FindFreeSpace(mover, Vector3.Zero, ref place, 20)) * 1000;
    }

    [Figure("bytes of a quiet frame of the map", 0, "bytes")]
    static double Quiet()
    {
        Open(3);
        GameCamera.Instance.SceneData.Border = new SceneObject("Border").Add<GameCameraBorder>();
        Frame();
        return Median.Of(31, static () => Allocated.ByRun(1, Frame));
    }

    /// <summary>2,000 objects on 50 × 50 cells.</summary>
    static Thing Open(float height)
    {
        App.Window = window;
        new SceneObject("Hub", typeof(PointerHub));
        AssetStore.Load<SceneObject>("world/camera").Clone(null);
        AssetStore.Load<SceneObject>("world/map").Clone(null);
        Thing last = null;
        for (var i = 0; i < 2000; i++)
        {
            last = new SceneObject("Thing").Add<Thing>();
            last.Size = new(1, height, 1);
            last.Transform.Position = new(i % 50 - 24.5f, 0, i / 50 - 24.5f);
        }
        for (var i = 0; i < 150; i++)
            Frame();
        return last;
    }

    static void Frame() => WindowLoop.Frame(1 / 60f);

    static void Aim(Vector3 point)
    {
        var seen = GameCamera.Camera.WorldToScreen(point);
        window.PointerPosition = new(seen.X, seen.Y);
    }

    sealed class Thing : MapCollider, IMapObjectDraggable, INodeChecker
    {
        readonly List<INodeChecker> checkers = [];

        public Thing() => checkers.Add(this);

        public bool Draggable => true;
        public List<INodeChecker> GetNodeCheckers() => checkers;
        public bool IsAvailable(IMapObject mapObject, Node node) => node.IsFree(mapObject);
        public void OnDragStart() { }
        public void OnDragEnd() { }
    }
}
