namespace Vantor.Game;

/// <summary>The chains of all merge boards.</summary>
public class MergeRecipeDatabase : Database<MergeRecipeDatabase, MergeRecipeData>;
