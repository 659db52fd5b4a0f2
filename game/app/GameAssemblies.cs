using System.Reflection;

namespace Vantor.Game;

/// <summary>The assemblies that make up the game: their start hooks run, and content may name their classes.</summary>
public static class GameAssemblies
{
    const string Samples = "Vantor.Samples";

    public static readonly Assembly[] All = [typeof(EngineLog).Assembly, typeof(GlobalLog).Assembly, typeof(GameAssemblies).Assembly, .. SamplesIfPresent()];

    // The game that players get has no sample pages.
    static Assembly[] SamplesIfPresent() => File.Exists(Path.Combine(AppContext.BaseDirectory, Samples + ".dll")) ? [Assembly.Load(Samples)] : [];
}
