namespace Vantor.Game;

/// <summary>A find that wanders: over all open land when it was placed in an area of the map, and else inside its box.</summary>
public class ClickerObjectAnimal : ClickerObject
{
    const float FarewellSeconds = 1;

    [Description("the state that it plays when it is taken")]
    public string AnimationName = "Click";

    [Stored, Description("left out, the first below it")]
    Unit animal;

    Animator animator;

    protected override void OnInit()
    {
        base.OnInit();
        if (animator != null)
        {
            animator.SetBool("IsHungry", false);
            animator.SetBool("MoveAlways", true);
        }
        if (IsInMapArea())
            animal.MoveAround((Area)null);
        else
            animal.MoveAround(SpawnArea.Center, 2 * new Vector2(SpawnArea.Extents.X, SpawnArea.Extents.Z), false);
    }

    protected override void OnCollected()
    {
        IsClickable = false;
        animal.Stop();
        animal.StopAllCoroutines();
        if (animator == null)
        {
            base.OnCollected();
            return;
        }
        animator.SetBool("MoveAlways", false);
        animator.ResetTrigger("Move");
        animator.Play(AnimationName);
        this.CallTimeout(base.OnCollected, FarewellSeconds);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (animal == null)
            animal = SceneObject.GetBelow<Unit>();
        animator = animal.SceneObject.GetBelow<Animator>();
    }

    bool IsInMapArea() => AreaManager.Instance != null
        && (AreaManager.Instance.Areas.Exists(area => Vector3.Distance(area.Transform.Position, SpawnArea.Center) < 1e-5f)
            || AreaManager.FindArea(SpawnArea.Center) is { Mode: Vantor.SDK.Area.AreaMode.Normal });
}
