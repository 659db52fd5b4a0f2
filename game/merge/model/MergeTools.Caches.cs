namespace Vantor.Game;

// Which recipes and which sources a piece has. The maps are built once.
public static partial class MergeTools
{
    const string SourcesTooEarly = "Attempt read not initialized where can get elements";

    static Dictionary<string, Dictionary<ElementData, List<IRecipe>>> _fullRecipesCache;
    static readonly Dictionary<ElementData, List<IRecipe>> _recipesCache = [];
    static readonly Dictionary<ElementData, List<ElementData>> _whereCanGetCache = [], _whatWeDrop = [];
    static Task<bool> initialization;
    static bool _recipesLoaded;

    public static event Action CacheCreated;

    public static bool CacheLoaded => _recipesLoaded;
    public static bool IsRecipesInitialized => _recipesLoaded;

    /// <summary>The recipes of each piece, by the name of the board.</summary>
    public static IReadOnlyDictionary<string, Dictionary<ElementData, List<IRecipe>>> FullRecipes
    {
        get
        {
            WarnIfEarly("Attempt read not initialized full recipes");
            return _fullRecipesCache;
        }
    }

    /// <summary>The recipes of each piece on the first board that has it.</summary>
    public static IReadOnlyDictionary<ElementData, List<IRecipe>> Recipes => Read(_recipesCache, "Attempt read not initialized easy recipes");

    /// <summary>The sources of each piece. A source counts for all levels of each chain that it drops into.</summary>
    public static IReadOnlyDictionary<ElementData, List<ElementData>> WhereCanGet => Read(_whereCanGetCache, SourcesTooEarly);

    public static IReadOnlyDictionary<ElementData, List<ElementData>> WhatCanDrop => Read(_whatWeDrop, SourcesTooEarly);

    /// <summary>
    /// The first call builds the maps before it returns. The task ends when the profile has loaded, and its result is false if the
    /// maps are incomplete.
    /// </summary>
    public static Task<bool> Initialize() => initialization ??= BuildCaches();

    /// <summary>The first recipe of a piece on a board, or null. It may be called while the profile loads.</summary>
    public static IRecipe FindRecipe(string boardName, ElementData data)
    {
        Initialize();
        return data == null ? null : _fullRecipesCache.GetValueOrDefault(boardName ?? "")?.GetValueOrDefault(data)?[0];
    }

    /// <summary>The first chain of an item's piece and the piece's index in it. Without a chain the index is -1.</summary>
    public static (List<ElementData> Chain, int Index) FindInChain(ItemData item)
    {
        Initialize();
        var data = ElementDatabase.GetElementDataFromItemData(item);
        return data != null && _recipesCache.GetValueOrDefault(data)?[0].Elements is { } chain ? (chain, chain.IndexOf(data)) : (null, -1);
    }

    /// <summary>The sources of a piece. It may be called while the profile loads.</summary>
    public static List<ElementData> FindSources(ElementData data)
    {
        Initialize();
        return _whereCanGetCache.GetValueOrDefault(data) ?? [];
    }

    static async Task<bool> BuildCaches()
    {
        var isComplete = Build(BuildFullRecipes) & Build(BuildRecipes) & Build(BuildSources);
        await Player.OnLoadFinishedAsync();
        _recipesLoaded = isComplete;
        if (isComplete && CacheCreated != null)
            Delay.CallInQueueLate(static () => CacheCreated?.Invoke());
        return isComplete;
    }

    static bool Build(Action builder)
    {
        try
        {
            builder();
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            return false;
        }
    }

    static void BuildFullRecipes()
    {
        _fullRecipesCache = [];
        foreach (var type in EntityDatabase.EnumerateEntries())
        {
            if (type.SerializedBahaviour is not MergeContext context)
                continue;
            var recipes = _fullRecipesCache.GetOrNew(context.BoardName);
            foreach (var entry in context.Board.Recipes)
                foreach (var element in entry.Recipe.Elements)
                    if (element != null)
                        recipes.GetOrNew(element).Add(entry.Recipe);
        }
    }

    static void BuildRecipes()
    {
        foreach (var board in _fullRecipesCache.Values)
            foreach (var (element, recipes) in board)
                _recipesCache.TryAdd(element, recipes);
    }

    static void BuildSources()
    {
        foreach (var source in ElementDatabase.EnumerateEntries())
            foreach (var state in (source.ElementTemplate as StateMergeElement)?.Machine.States ?? [])
                foreach (var drop in (state as ToolBoxState)?.BoxDatas.DropSettings ?? [])
                    foreach (var element in _recipesCache.GetValueOrDefault(drop.Element)?[0].Elements ?? [])
                    {
                        _whereCanGetCache.GetOrNew(element).AddOnce<ElementData>(source);
                        _whatWeDrop.GetOrNew(source).AddOnce<ElementData>(element);
                    }
    }

    static T Read<T>(T cache, string warning)
    {
        WarnIfEarly(warning);
        return cache;
    }

    static void WarnIfEarly(string warning)
    {
        Initialize();
        if (!_recipesLoaded)
            EngineLog.Warning(warning);
    }
}
