using System.Reflection;

namespace Vantor.Game;

/// <summary>The assemblies that make up the game: their start hooks run, and content may name their classes.</summary>
public static class GameAssemblies
{
    public static readonly Assembly[] All = [typeof(EngineLog).Assembly, typeof(GlobalLog).Assembly, typeof(GameAssemblies).Assembly];
}
