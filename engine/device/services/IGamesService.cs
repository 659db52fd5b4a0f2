namespace Vantor.Engine;

/// <summary>A platform's own achievements.</summary>
public interface IGamesService
{
    bool IsSignedIn { get; }
    void ReportProgress(string achievement, double percent);
}
