namespace Vantor.SDK;

/// <summary>Lists the content that the game always needs.</summary>
public class DefaultDependenciesProvider : DependencyResolver.DependenciesProvider
{
    [Stored, Description("labels of the catalogue")]
    ContentLabel[] defaultLabels = [];

    [Stored, Description("single pieces of content")]
    ContentReference[] defaultAssets = [];

    public override IEnumerable<object> CollectKeys() => [.. defaultLabels.Select(static label => label.Key), .. defaultAssets];
}
