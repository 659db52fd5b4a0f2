namespace Vantor.SDK;

public class ComponentAnimatorSettings : ComponentSettings<ComponentAnimator>;
