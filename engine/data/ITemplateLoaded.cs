namespace Vantor.Engine;

/// <summary>Lets a component precompute something once per template, so that every copy already has the result.</summary>
public interface ITemplateLoaded
{
    /// <summary>
    /// Called when the whole template is built and filled, before any callback. To report a mistake to designers, throw a
    /// <see cref="FormatException"/>.
    /// </summary>
    void TemplateLoaded();
}
