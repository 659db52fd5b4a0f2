/*
 * Extends a button with a Normal and a Wait mode, which the mode switcher displays when there is
 * one. Both a click and enabling the object end in Reset, which restores Normal and clears the
 * animator's flag.
 */
namespace Vantor.SDK;

/// <summary>A button that hides the floating message before it acts, and has a waiting look.</summary>
public class ConfirmButton : Button
{
    public enum Modes { Normal = 0, Wait = 1 }

    [Stored, Description("its modes are Normal and Wait, in this order")] ModeSwitcher modeSwitcher;
    [Stored] Animator animator;
    [Stored] Modes mode;

    [Description("a click hides the floating message")]
    public bool NeedConfirm = true;

    public Modes Mode
    {
        get => mode;
        set
        {
            mode = value;
            // The switcher may still be unset before the first enabling. The cast relies on the
            // enum values matching the order of its modes.
            if (modeSwitcher != null)
                modeSwitcher.Mode = (int)value;
        }
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (NeedConfirm)
            SoaringText.Hide();
        base.OnPointerClick(e);
        Reset();
    }

    public void Reset()
    {
        Mode = Modes.Normal;
        if (animator != null)
            animator.SetBool("isWait", false);
    }

    protected override void WhenEnabled()
    {
        if (modeSwitcher == null)
            modeSwitcher = SceneObject.Get<ModeSwitcher>();
        // An animator that is already known and initialised restarts its current state from the
        // beginning; one just looked up is left as it is.
        if (animator == null)
            animator = SceneObject.Get<Animator>();
        else if (animator.IsInitialized)
            animator.Play(animator.Current().Hash, 0, 0);
        Reset();
    }
}
