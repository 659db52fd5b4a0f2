namespace Vantor.Engine;

/// <summary>An asset that builds a template when it is first needed. The content checks have it built, and check it like any other.</summary>
public interface IBuildsTemplate
{
    SceneObject? Template { get; }
}
