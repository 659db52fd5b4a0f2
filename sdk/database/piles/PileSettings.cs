namespace Vantor.SDK;

/// <summary>What the entries of one pile have in common; a pile uses one of each class.</summary>
public abstract class PileSettings
{
    /// <summary>The pile had none of this class and has made it.</summary>
    public virtual void OnCreated(Pile pile) { }
}
