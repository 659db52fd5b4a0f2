namespace Vantor.SDK;

/// <summary>Lists the content that the scene and the players' profiles need.</summary>
public class PlayerDependenciesProvider : DependencyResolver.DependenciesProvider
{
    public override IEnumerable<object> CollectKeys() => PlayerDependencies.GetCurrentDependencies();
}
