namespace Vantor.Game;

/// <summary>The root of one tent picture. It scales the parts to a footprint and drives the animator.</summary>
public class TentPrefabController : SceneComponent
{
    /// <summary>The animation event at which the opening tent reveals the building.</summary>
    public const string OpenEvent = "OpenTent";

    /// <summary>Seconds after which an opened tent is removed.</summary>
    public const float OpeningTime = 4;

    [Stored, MayBeLeftOut, Description("is scaled to the size of the building")]
    Transform scalable;

    [Stored, Description("gets the width and depth of the building")]
    RectTransform resizable;

    [Stored, Description("parts below scalable that grow with the footprint but keep their shape")]
    List<Transform> proportional = [];

    [Stored] List<TentTapeViewController> tapes = [];

    [Stored, MayBeLeftOut, Description("has the parameters isComplete and isFinished")]
    Animator animator;

    [Stored, Description("the size that the picture was made for")]
    Vector3 defaultSize = Vector3.One;

    [StoredAs("eventReceiver")]
    public AnimatorEventReciever eventReciever;

    Vector3 size;

    /// <summary>Reads the size that the picture was made for. Setting it resizes the tent.</summary>
    public Vector3 Size
    {
        get => defaultSize;
        set
        {
            size = value.LengthSquared() < 1e-10f ? defaultSize : ToWholeCells(value);
            if (size.Y <= 0)
                size.Y = defaultSize.Y;
            Resize();
        }
    }

    /// <summary>Rounds width and depth up to at least one cell.</summary>
    public static Vector3 ToWholeCells(Vector3 size) => new(MathF.Max(MathF.Ceiling(size.X), 1), size.Y, MathF.Max(MathF.Ceiling(size.Z), 1));

    /// <summary>Returns the largest tent that fits the footprint, or the first when none does. The list begins with the smallest.</summary>
    public static TentPrefabController Choose(List<TentPrefabController> tents, Vector3 size)
    {
        size = ToWholeCells(size);
        var choice = tents.First();
        foreach (var tent in tents)
        {
            if (tent.defaultSize.X > size.X || tent.defaultSize.Z > size.Z)
                break;
            choice = tent;
        }
        return choice;
    }

    /// <summary>Destroys all tents below the container.</summary>
    public static void RemoveAll(Transform container)
    {
        if (container == null)
            return;
        for (var i = container.ChildCount - 1; i >= 0; i--)
        {
            var tent = container.Child(i).SceneObject;
            tent.SetActive(false);
            Destroy(tent);
        }
    }

    /// <summary>Puts a copy of this template below the container.</summary>
    public TentPrefabController Spawn(Transform container, Vector3 buildingSize)
    {
        var tent = SceneObject.Clone(container, active: true).Get<TentPrefabController>();
        tent.Init(buildingSize);
        return tent;
    }

    public void Init(Vector3 buildingSize)
    {
        Size = buildingSize;
        IsComplete(false);
    }

    public void Resize()
    {
        scalable.LocalScale = size;
        if (resizable != null)
        {
            resizable.SetSize(0, size.X);
            resizable.SetSize(1, size.Z);
        }
        foreach (var part in proportional)
            if (part != null)
                part.LocalScale = new Vector3((size.X + size.Z) / 2) / size;
        foreach (var tape in tapes)
            if (tape != null)
                tape.SetScale(size);
    }

    /// <summary>Shows whether the work is done.</summary>
    public void IsComplete(bool value) => animator.SetBool("isComplete", value);

    /// <summary>Plays the opening.</summary>
    public void IsFinished()
    {
        if (SceneObject.GetBelow<BalloonsController>() is var balloons && balloons != null)
            balloons.PlayDestroy(SceneObject.GetAbove<TentViewController>());
        animator.SetBool("isFinished", true);
    }
}
