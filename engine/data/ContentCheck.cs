namespace Vantor.Engine;

/// <summary>Looks for one kind of mistake in all content. Subclasses are discovered automatically.</summary>
public abstract class ContentCheck
{
    /// <summary>Describes in one line what the check requires.</summary>
    public abstract string Rule { get; }

    public abstract void Run(ContentReport report);
}
