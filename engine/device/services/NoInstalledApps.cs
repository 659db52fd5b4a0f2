/*
 * Gives null, which means no list exists, and lets every launch fail.
 */
namespace Vantor.Engine;

sealed class NoInstalledApps : IInstalledApps
{
    public IReadOnlyList<string>? List() => null;
    public bool Launch(string identifier) => false;
}
