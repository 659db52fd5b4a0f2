namespace Vantor.SDK;

/// <summary>The links of one feature, in a file of their own. <see cref="EntityGUIManager"/> adds them to its lists.</summary>
public class EntityWindowLinks : DataAsset
{
    public EntityGUIManager.BehaviourLink[] BehaviourLinks = [];
    public EntityGUIManager.EntityLink[] EntityLinks = [];
    public EntityGUIManager.CategoryLink[] CategoryLinks = [];
}
