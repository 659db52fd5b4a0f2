namespace Vantor.Engine;

/// <summary>
/// Draws the scene in every frame: finds what each camera sees, sorts it, and hands it to the device as few large batches. While
/// nothing changes, the lists of the last frame are shown again.
/// </summary>
public static class Drawing
{
    static readonly List<DrawUnit> outer = [];
    static List<DrawUnit> seen = [], seenBefore = [];
    static readonly List<Camera> cameras = [];
    static readonly DrawView window = new();
    static readonly DrawList windowList = new(), extraList = new();
    static SortEntry[] entries = new SortEntry[256], spare = new SortEntry[256];
    static int entryCount, changes = 1, changesSeen, movesSeen, treeSeen = -1, heldFrame = -1, generationSeen, gatherings;

    static Drawing()
    {
        GameLoop.Add(FramePhase.Drawing, 100, DrawFrame);
    }

    /// <summary>The device that draws. Without one, visibility is still computed.</summary>
    public static IDrawDevice? Device { get; set; }

    /// <summary>The number of the last drawing in which something had changed.</summary>
    internal static int Pass { get; private set; } = 1;

    /// <summary>The last frame in which a camera had moved or zoomed.</summary>
    internal static int LastMove { get; private set; }

    /// <summary>Call this when something drawn changes its appearance, or appears or disappears without a change in the tree.</summary>
    public static void Touch() => changes++;

    /// <summary>Makes this frame show the picture of the last one. Nothing that is new in it gets a mesh or a texture yet.</summary>
    public static void HoldPicture() => heldFrame = FrameTime.Count;

    /// <summary>All outermost units, in the order of the tree.</summary>
    internal static List<DrawUnit> Units
    {
        get
        {
            GatherUnits();
            return outer;
        }
    }

    internal static bool IsPictureHeld => heldFrame == FrameTime.Count;

    internal static void TouchTree()
    {
        changes++;
        treeSeen = -1;
    }

    /// <summary>The samples for each pixel of a picture that is taken of a camera; only 2, 4 and 8 smooth its edges.</summary>
    public static int AntiAliasing { get; set; }

    /// <summary>Sends frames to the device only for screenshots, which saves nearly all the work when nobody is watching.</summary>
    public static bool OnlyForScreenshots { get; set; }

    internal static void ShowLastFrame()
    {
        if (Device is { } device)
            Show(device);
    }

    /// <summary>Draws a texture over the whole of a target.</summary>
    public static void Copy(Texture source, RenderTarget target)
    {
        var view = new DrawView();
        var size = new Int2(target.Width, target.Height);
        view.ReadWindow(size);
        extraList.Clear();
        extraList.View = view;
        if (Device is not { } device || !extraList.Use(source, null))
            return;
        var white = extraList.Shade(Color.White);
        var corners = extraList.AddQuads(1);
        corners[0] = new(new(0, 0, 0), white, new(0, 0));
        corners[1] = new(new(0, size.Y, 0), white, new(0, 1));
        corners[2] = new(new(size.X, size.Y, 0), white, new(1, 1));
        corners[3] = new(new(size.X, 0, 0), white, new(1, 0));
        if (SetTarget(device, target, size, Color.Clear))
            device.Draw(extraList, view.ToClip);
    }

    /// <summary>Draws one camera at once.</summary>
    internal static void DrawNow(Camera camera, int layerMask)
    {
        if (Device is not { } device || camera.PixelWidth < 1 || camera.PixelHeight < 1)
            return;
        GatherUnits();
        var view = new DrawView();
        view.Read(camera, layerMask);
        Fill(extraList, view);
        if (SetTarget(device, camera.Target, view.PixelSize, camera.Background))
            device.Draw(extraList, view.ToClip);
        if (ReferenceEquals(camera.Target, null))
            device.EndFrame();
        view.Forget();
    }

    static void DrawFrame()
    {
        var size = GameLoop.ScreenSize;
        if (App.Window.IsMinimised || size.X < 1 || size.Y < 1)
            return;
        if (IsPictureHeld)
        {
            if (!OnlyForScreenshots)
                ShowLastFrame();
            return;
        }
        GatherUnits();
        cameras.Clear();
        cameras.AddRange(Camera.All);
        cameras.Sort(static (a, b) => (a.Order, a.Overlay, a.InstanceId).CompareTo((b.Order, b.Overlay, b.InstanceId)));

        bool moved = window.ReadWindow(size);
        foreach (var camera in cameras)
            moved |= camera.View.Read(camera, camera.LayerMask);
        bool changed = moved | changes != changesSeen | movesSeen != Transform.Moves | (Device?.Generation ?? 0) != generationSeen;
        if (changed)
        {
            // What painters change while they draw counts for the next frame.
            (changesSeen, movesSeen, generationSeen) = (changes, Transform.Moves, Device?.Generation ?? 0);
            Pass++;
            if (moved)
                LastMove = FrameTime.Count;
            SpriteDetail.BeginDrawing();
            (seen, seenBefore) = (seenBefore, seen);
            foreach (var camera in cameras)
                Fill(camera.List, camera.View);
            Fill(windowList, window);
        }
        if (!OnlyForScreenshots)
            ShowLastFrame();
        if (changed)
            TellUnseen();
    }

    static void Show(IDrawDevice device)
    {
        bool windowIsClean = false, isReady = false;
        RenderTarget? last = null;
        for (int i = 0; i < cameras.Count; i++)
        {
            // Compared by reference, because a destroyed target equals null, which would mean the window.
            var (camera, target) = (cameras[i], cameras[i].Target);
            bool isFirst = true;
            for (int k = 0; k < i; k++)
                isFirst &= !ReferenceEquals(cameras[k].Target, target);
            if (isFirst || !ReferenceEquals(last, target))
                isReady = SetTarget(device, target, camera.View.PixelSize, isFirst ? camera.Background : null);
            last = target;
            windowIsClean |= ReferenceEquals(target, null);
            if (isReady)
                device.Draw(camera.List, camera.View.ToClip);
        }
        if (!windowIsClean || !ReferenceEquals(last, null))
            SetTarget(device, null, window.PixelSize, windowIsClean ? null : Color.Black);
        if (windowList.Batches.Length > 0)
            device.Draw(windowList, window.ToClip);
        device.EndFrame();
    }

    /// <summary>Returns false if the target is destroyed or too large for the device.</summary>
    static bool SetTarget(IDrawDevice device, RenderTarget? target, Int2 size, Color? clear)
    {
        int number = ReferenceEquals(target, null) ? 0 : target.Prepare();
        if (number == 0 && !ReferenceEquals(target, null))
            return false;
        device.SetTarget(number, size.X, size.Y, clear);
        return true;
    }

    static void Fill(DrawList list, DrawView view)
    {
        list.Clear();
        list.View = view;
        if (view.UnitsFor != (gatherings, view.LayerMask))
        {
            view.UnitsFor = (gatherings, view.LayerMask);
            view.Units.Clear();
            foreach (var unit in outer)
                if ((unit.Layers & view.LayerMask) != 0 && (unit.HasCanvas || !ReferenceEquals(view.Camera, null)))
                    view.Units.Add(unit);
        }
        SpriteDetail.View = view;
        DrawSorted(view.Units, list);
        SpriteDetail.View = null;
        SpriteDetail.Check(list);
    }

    /// <summary>Sorts and draws the units that are visible in the list's view.</summary>
    internal static void DrawSorted(List<DrawUnit> units, DrawList list)
    {
        var view = list.View;
        var (axis, start) = (view.SortAxis, entryCount);
        if (entries.Length < start + units.Count)
        {
            Array.Resize(ref entries, Math.Max(entries.Length * 2, start + units.Count));
            Array.Resize(ref spare, entries.Length);
        }
        for (int i = 0; i < units.Count; i++)
        {
            var unit = units[i];
            if (!IsInView(unit, view))
                continue;
            if (!ReferenceEquals(list, extraList))
                MarkSeen(unit);
            entries[entryCount++] = new SortEntry(SortEntry.MakeKey(unit.SortLayer.Value, unit.SortOrder, Vector3.Dot(unit.Transform.World.Translation, axis)), i);
        }
        int count = entryCount - start;
        var sorted = SortEntry.Sort(entries.AsSpan(start, count), spare.AsSpan(start, count));
        // A nested group uses the space after this one's and may reallocate the arrays. These spans stay valid.
        for (int i = 0; i < sorted.Length; i++)
        {
            var unit = units[sorted[i].Index];
            // Without a device, only those are asked to draw that find out which of their members are seen.
            if (Device is null && unit is not SortGroup && !unit.HasCanvas)
                continue;
            try { unit.Draw(list); }
            catch (Exception e) { EngineLog.Exception(e, unit); }
            if (unit.SortLayer.Value < SortLayers.Moving.Value && ReferenceEquals(units, view.Units))
                list.GroundIndexCount = list.Indices.Length;
        }
        entryCount = start;
    }

    internal static void MarkSeen(DrawUnit unit)
    {
        if (unit.SeenIn != Pass && unit is not SortGroup)
            seen.Add(unit);
        unit.SeenIn = Pass;
    }

    static bool IsInView(DrawUnit unit, DrawView view)
    {
        if ((unit.Layers & view.LayerMask) == 0)
            return false;
        if (unit is SortGroup group)
        {
            foreach (var member in group.Members)
                if (IsInView(member, view))
                    return true;
            return false;
        }
        bool isOnScreen = unit.HasCanvas && unit.IsOnScreen;
        return ReferenceEquals(view.Camera, null) ? isOnScreen : !isOnScreen && (!unit.HasCanvas || unit.IsFor(view.Camera)) && view.Sees(unit.Bounds);
    }

    static void GatherUnits()
    {
        if (treeSeen == SceneTree.Stamp)
            return;
        treeSeen = SceneTree.Stamp;
        changes++;
        gatherings++;
        outer.Clear();
        foreach (var tree in SceneTree.All)
            foreach (var root in tree.Roots)
                Gather(root, outer);
    }

    static void Gather(Transform transform, List<DrawUnit> scope)
    {
        var owner = transform.SceneObject;
        if (!owner.ActiveInTree)
            return;
        SortGroup? ownGroup = null;
        for (int i = 0; i < owner.ComponentCount; i++)
            if (owner.At(i) is SortGroup { Enabled: true } group)
            {
                group.Members.Clear();
                if (group.Host is null)
                    (group.IsOutermost ? outer : scope).Add(group);
                (ownGroup, scope) = (group, group.Members);
                break;
            }
        for (int i = 0; i < owner.ComponentCount; i++)
            if (owner.At(i) is DrawUnit { Enabled: true } unit and not SortGroup)
            {
                if (unit.Host is null)
                    scope.Add(unit);
                (unit.Layers, unit.HasCanvas) = (1 << owner.Layer, unit is Canvas);
            }
        for (int i = 0; i < transform.ChildCount; i++)
            Gather(transform.Child(i), scope);
        if (ownGroup != null)
            ownGroup.SumUpMembers();
    }

    /// <summary>Calls WhenUnseen on the objects that were visible in the last drawing and no longer are.</summary>
    static void TellUnseen()
    {
        foreach (var unit in seenBefore)
            if (unit.SeenIn != Pass && unit != null && unit.IsActiveAndEnabled)
                unit.SceneObject.Notify(Callbacks.WhenUnseen);
        seenBefore.Clear();
    }
}
