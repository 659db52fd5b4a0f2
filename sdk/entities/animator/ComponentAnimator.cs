namespace Vantor.SDK;

/// <summary>The component kind through which code drives the animators of a view.</summary>
[ComponentUpdate(UpdateEvent.Noone)]
public class ComponentAnimator : ComponentController<ComponentAnimatorSettings, ComponentAnimatorData>
{
    public override string NameShort => "ANIM";
    public override string NameFull => "Animator";
}
