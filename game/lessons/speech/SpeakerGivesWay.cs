using Place = Vantor.Game.UITutorialInterface.TutorialPosition;

namespace Vantor.Game;

/// <summary>Moves the speaker's panel to another corner when it covers something that the lesson points at or lets the player use.</summary>
[UpdateOrder(GameCamera.ExecutionOrder + 2)]
public class SpeakerGivesWay : SceneComponent
{
    const int FramesOfRest = 4;
    const float RestingStep = 0.01f;

    // The right side comes first, because the quests' faces stand at the left.
    static readonly Place[] corners = [Place.TopRight, Place.BottomRight, Place.TopLeft, Place.BottomLeft];

    [Stored] UITutorialInterface window;
    [Stored] RectTransform panel;

    [Stored, Description("the room that is kept free around a target")]
    float margin = 12;

    readonly List<Rect> targets = [];
    Vector3 cameraPosition;
    int restingFrames;

    RectTransform Area => (RectTransform)panel.Parent;

    protected override void AfterFrame()
    {
        // While the camera moves or a cell is dragged, things pass under the panel only for a moment.
        restingFrames = window.IsOpened && !Pointer.Held && !IsCameraMoving() ? restingFrames + 1 : 0;
        if (restingFrames < FramesOfRest)
            return;
        FindTargets();
        var (best, least) = (window.Position, Covered(RectOf(panel)));
        if (least == 0)
            return;
        foreach (var corner in corners)
            if (Covered(RectAt(corner)) is var covered && covered < least * 0.8f)
                (best, least) = (corner, covered);
        window.Position = best;
    }

    bool IsCameraMoving()
    {
        if (GameCamera.Instance == null)
            return false;
        var before = cameraPosition;
        cameraPosition = GameCamera.Transform.Position;
        return GameCamera.Instance.IsZooming || Vector3.Distance(before, cameraPosition) > RestingStep;
    }

    void FindTargets()
    {
        targets.Clear();
        foreach (var allowed in GameCamera.AllowedTotal)
            if (allowed != null)
                Add(allowed.Transform);
        foreach (var root in TutorialBase.Active)
            if (FloatingGUI.Get(root) is { } pointer)
            {
                Add(pointer.Target);
                if (pointer is TutorialArrow && pointer.Transform.Child(0) is RectTransform arrow)
                    Add(arrow);
            }
    }

    void Add(Transform target)
    {
        if (target == null || !target.SceneObject.ActiveInTree || target.IsChildOf(window.Transform))
            return;
        if (target is RectTransform element && element.SceneObject.GetAbove<Canvas>() is { Root.Mode: not CanvasMode.World })
        {
            targets.Add(RectOf(element));
            return;
        }
        FloatingGUI.TryGetSize(target.SceneObject, out _, out var size);
        var (half, foot) = (size / 2, target.Position);
        // The camera looks at things across their corners.
        var (left, right) = (ToArea(foot + new Vector3(-half.X, 0, half.Z)), ToArea(foot + new Vector3(half.X, 0, -half.Z)));
        var (bottom, top) = (ToArea(foot - half.SetY(0)), ToArea(foot + half.SetY(size.Y)));
        targets.Add(Between(new(left.X, bottom.Y), new(right.X, top.Y)));
    }

    Vector2 ToArea(Vector3 worldPoint) => FloatingElement.GetPosition(worldPoint, Vector3.Zero, Area);

    Rect RectOf(RectTransform element)
    {
        var (a, b) = (Area.ToLocal(element.ToWorld(new(element.Rect.Min, 0))), Area.ToLocal(element.ToWorld(new(element.Rect.Max, 0))));
        return Between(new(a.X, a.Y), new(b.X, b.Y));
    }

    Rect RectAt(Place corner)
    {
        var x = corner is Place.TopLeft or Place.BottomLeft ? Area.Rect.XMin : Area.Rect.XMax - panel.Size.X;
        var y = corner is Place.BottomLeft or Place.BottomRight ? Area.Rect.YMin : Area.Rect.YMax - panel.Size.Y;
        return new(x, y, panel.Size.X, panel.Size.Y);
    }

    /// <summary>The sum of the covered shares of all targets, so that a small button counts as much as a large building.</summary>
    float Covered(Rect place)
    {
        var covered = 0f;
        var room = new Vector2(margin);
        foreach (var target in targets)
        {
            var (min, max) = (target.Min - room, target.Max + room);
            var overlap = Vector2.Max(Vector2.Min(max, place.Max) - Vector2.Max(min, place.Min), Vector2.Zero) / (max - min);
            covered += overlap.X * overlap.Y;
        }
        return covered;
    }

    static Rect Between(Vector2 a, Vector2 b) => new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Abs(a.X - b.X), Math.Abs(a.Y - b.Y));
}
