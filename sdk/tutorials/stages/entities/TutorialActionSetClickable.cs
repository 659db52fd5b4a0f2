/*
 * Begin turns IsClickable into the nullable value that ClickableOverrides.Set expects: Yes gives
 * true, No gives false, and Reset gives null, which removes the root's override and makes no use
 * of Priority.
 */
namespace Vantor.SDK;

/// <summary>Makes the entity targets tappable or not, until the root stops.</summary>
public class TutorialActionSetClickable : TutorialAction
{
    public enum ClickType : byte
    {
        No = 0,
        Yes = 1,
        Reset = 2,
    }

    public ClickType IsClickable;

    [Description("of all overrides of an entity, the one with the highest priority decides")]
    public byte Priority = 5;

    protected override void Begin()
    {
        ClickableOverrides.Set(this, IsClickable == ClickType.Reset ? null : IsClickable == ClickType.Yes, Priority);
        Complete();
    }
}
