namespace Vantor.Game;

/// <summary>The resolver that leads to one version of a board's presets.</summary>
public class BoardUniqueResolvers
{
    [Description("the version of the presets")] public int id;
    public IBoardResolver resolver;
}
