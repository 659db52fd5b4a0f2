/*
 * Runs FindProblem on the item replacements in the content and reports what it finds under
 * conversionExpression, even when the new item is the cause.
 */
namespace Vantor.Game;

sealed class ItemReplacementCheck : ContentCheck
{
    public override string Rule => "Every item replacement has a new item and a formula that works.";

    public override void Run(ContentReport report) => report.ForEach<ItemReplacement>((path, replacement) =>
    {
        if (replacement.FindProblem() is { } problem)
            report.Add(path, replacement, nameof(replacement.conversionExpression), problem);
    });
}
