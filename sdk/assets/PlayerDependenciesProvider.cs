namespace Vantor.SDK;

/// <summary>What the scene and the profiles of the players need.</summary>
public class PlayerDependenciesProvider : DependencyResolver.DependenciesProvider
{
    public override IEnumerable<object> CollectKeys() => PlayerDependencies.GetCurrentDependencies();
}
