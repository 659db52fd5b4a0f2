namespace Vantor.SDK;

/// <summary>What the entries of one pile have in common; a pile uses one of each class.</summary>
public abstract class PileSettings
{
    /// <summary>Called when the pile has created these settings because it had none of this class.</summary>
    public virtual void OnCreated(Pile pile) { }
}
