namespace Vantor.Engine;

/// <summary>Looks for one kind of mistake in all content. Subclasses are discovered automatically.</summary>
public abstract class ContentCheck
{
    /// <summary>What must hold, in one line.</summary>
    public abstract string Rule { get; }

    public abstract void Run(ContentReport report);
}
