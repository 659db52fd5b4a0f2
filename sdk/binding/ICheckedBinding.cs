namespace Vantor.SDK;

/// <summary>A bound value that can tell, without running anything, why it would find nothing.</summary>
interface ICheckedBinding
{
    bool IsFilled { get; }

    /// <summary>Null when all is well.</summary>
    string FindMistake();
}
