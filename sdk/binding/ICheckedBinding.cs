namespace Vantor.SDK;

/// <summary>A bound value that can report, without running anything, why its key would not resolve.</summary>
interface ICheckedBinding
{
    bool IsFilled { get; }

    /// <summary>Null when all is well.</summary>
    string FindMistake();
}
