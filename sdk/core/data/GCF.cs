/*
 * Callers still compile, with a warning, but no collection is triggered.
 */
namespace Vantor.SDK;

[Obsolete("Memory looks after itself: these calls do nothing.")]
public static class GCF
{
    public static void Collect() { }
    public static void CollectLate() { }
}
