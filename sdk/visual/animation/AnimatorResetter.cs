namespace Vantor.SDK;

/// <summary>Brings an animator back to a clean start when its object is shown again.</summary>
public class AnimatorResetter : SceneComponent
{
    [Description("by default the first one on or below its object")]
    public Animator Animator;

    [Stored] bool resetToDefaultState;

    [Stored, Description("the state to start each layer in")]
    string[] defaultStates = [];

    bool requireRestore;

    protected override void WhenCreated()
    {
        if (Animator == null)
            Animator = SceneObject.GetBelow<Animator>(true);
        if (Animator != null)
            Animator.KeepStateWhenOff = true;
    }

    protected override void WhenEnabled()
    {
        if (Animator != null && requireRestore)
        {
            Animator.WriteDefaults();
            if (resetToDefaultState)
                for (var layer = 0; layer < defaultStates.Length; layer++)
                    Animator.Play(defaultStates[layer], layer, 0);
        }
        requireRestore = false;
    }

    protected override void WhenDisabled() => requireRestore = true;
}
