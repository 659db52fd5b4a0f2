/*
 * Tells which class a legacy database's entries have; the generic form answers from its type
 * argument.
 */
namespace Vantor.SDK;

public interface ILegacyDatabase
{
    /// <summary>The class of the entries.</summary>
    Type GetAspectType { get; }
}

public interface ILegacyDatabase<TAspect> : ILegacyDatabase where TAspect : PileAspect
{
    Type ILegacyDatabase.GetAspectType => typeof(TAspect);
}
