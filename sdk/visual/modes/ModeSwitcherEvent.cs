/*
 * Makes a set of calls when its mode is applied. It has no defaults to restore, which also keeps
 * the calls from being made while the template is loaded.
 */
namespace Vantor.SDK;

/// <summary>Runs the designers' calls when this mode is chosen.</summary>
public class ModeSwitcherEvent : ModeSwitcher.SwitchData<ModeSwitcherEvent>
{
    public DesignerEvent OnMode = new();

    [Description("also when the mode stays the same")]
    public bool IsSoft;

    public override bool AlwaysUpdate => IsSoft;

    public override void Apply(bool _isDefault) => OnMode?.Invoke();

    public override IEnumerable<ModeSwitcherEvent> GetDefaults(IEnumerable<ModeSwitcherEvent> _allData) => null;

    public override bool Equals(ModeSwitcherEvent other) => other != null && Equals(OnMode, other.OnMode) && IsSoft == other.IsSoft;
}
