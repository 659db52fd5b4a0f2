namespace Vantor.Game;

/// <summary>The parts of a view that the player rubs clean. What has been rubbed is not saved.</summary>
public class SwipeCleanTarget : SceneComponent
{
    [Stored] CleanableTarget[] targets = [];

    [Stored, Description("how many strokes make a part clean")]
    int needSwap = 3;

    [Stored, Description("the share of the parts that must be clean")]
    float needPercent = 1;

    [Stored, Description("after this many attempts it counts as clean")]
    int forgivenAfter = 3;

    int failedAttempts;
    bool isCleaning;

    /// <summary>Raised with the part that has got a stroke.</summary>
    public event Action<CleanableTarget> OnSwiped;

    /// <summary>Clearing it counts one failed attempt.</summary>
    public bool IsCleaning
    {
        get => isCleaning;
        set
        {
            if (isCleaning && !value)
                failedAttempts++;
            isCleaning = value;
            foreach (var part in targets)
            {
                part.Leave();
                // A collider wins every tap against what stands in front of it, so the parts have theirs only during the gesture.
                part.collider.Enabled = value && !part.IsCleared;
            }
        }
    }

    public bool IsForgiven => failedAttempts >= forgivenAfter;

    /// <summary>Counts a stroke for the part that is this object, if the pointer has just come onto it.</summary>
    public void MakeSwap(SceneObject touched)
    {
        foreach (var part in targets)
            if (part.gameObject != touched)
                part.Leave();
            else if (part.Swipe())
            {
                CheckCleanTarget(part);
                OnSwiped?.Invoke(part);
            }
    }

    public bool checkClean()
    {
        var needed = (int)MathF.Ceiling(needPercent * targets.Length);
        foreach (var part in targets)
            if (CheckCleanTarget(part) && --needed <= 0)
                return true;
        return IsForgiven;
    }

    public bool CheckCleanTarget(CleanableTarget part) => part.IsCleared = part.numswap >= needSwap;

    protected override void WhenCreated() => IsCleaning = false;

    public class CleanableTarget
    {
        [Description("where the pointer touches the part")]
        public HitBox collider;

        [Description("gets the trigger Swipe and the flag isCleared")]
        public Animator animator;

        bool isCleared, touch;

        public int numswap { get; private set; }
        public SceneObject gameObject => collider.SceneObject;

        public bool IsCleared
        {
            get => isCleared;
            set
            {
                if (isCleared == value)
                    return;
                isCleared = value;
                collider.Enabled = !value;
                if (animator != null)
                    animator.SetBool("isCleared", value);
            }
        }

        /// <summary>Returns false while the pointer has not left the part since its last stroke.</summary>
        public bool Swipe()
        {
            if (touch)
                return false;
            touch = true;
            numswap++;
            if (animator != null)
                animator.SetTrigger("Swipe");
            return true;
        }

        public void Leave() => touch = false;
    }
}
