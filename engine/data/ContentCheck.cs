namespace Vantor.Engine;

/// <summary>Looks for one kind of mistake in all content. A new class is a new check: it is found by itself.</summary>
public abstract class ContentCheck
{
    /// <summary>What must hold, in one line.</summary>
    public abstract string Rule { get; }

    public abstract void Run(ContentReport report);
}
