namespace Vantor.SDK;

/// <summary>A window that concerns some entities.</summary>
public interface ITargetedWindow
{
    List<EntityBase> GetTargets();
}
