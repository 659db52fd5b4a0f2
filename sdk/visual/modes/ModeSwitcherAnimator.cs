/*
 * Jumps to a state, sets parameters, fires triggers and exchanges the controller of one animator,
 * in this order. Since GetDefaults returns null, nothing is undone when the mode is left, and the
 * entry is skipped while the template is loaded.
 */
namespace Vantor.SDK;

/// <summary>Drives an animator whenever this mode is chosen.</summary>
public class ModeSwitcherAnimator : ModeSwitcher.SwitchData<ModeSwitcherAnimator>
{
    public Animator _animator;
    public Controls[] controls = [];
    public string[] triggers = [];

    [Description("the state to jump to first, if any")]
    public string forceState = "";

    [Description("applied last, if any")]
    public AnimController controller;

    /// <summary>
    /// Makes the triggers fire again even when the current mode is set once more.
    /// </summary>
    public override bool AlwaysUpdate => true;

    public override void Apply(bool _isDefault)
    {
        // An entry in the default state does nothing, so the animator is driven only by the mode
        // itself.
        if (_animator == null || _isDefault)
            return;
        if (!string.IsNullOrWhiteSpace(forceState))
            _animator.Play(forceState, 0, 0);
        foreach (var control in controls)
            _animator.SetBool(control.Name, control.value);
        foreach (var trigger in triggers)
            _animator.SetTrigger(trigger);
        if (controller != null)
            _animator.Controller = controller;
    }

    public override IEnumerable<ModeSwitcherAnimator> GetDefaults(IEnumerable<ModeSwitcherAnimator> _allData) => null;

    public override bool Equals(ModeSwitcherAnimator other) => other != null && _animator == other._animator
        && controller == other.controller && forceState == other.forceState && triggers.IsIdentical(other.triggers) && controls.IsIdentical(other.controls);

    /// <summary>A parameter that is on or off.</summary>
    public record Controls
    {
        [Stored] string name = "";
        public bool value;

        public string Name => name;
    }
}
