namespace Vantor.SDK;

/// <summary>A window whose entities change while it is open.</summary>
public interface IDynamicTargetedWindow : ITargetedWindow
{
    event Action<List<EntityBase>> OnTargetsChanged;
}
