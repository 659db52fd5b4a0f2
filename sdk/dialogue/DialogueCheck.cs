namespace Vantor.SDK;

/// <summary>Finds names in dialogue trees that lead nowhere.</summary>
sealed class DialogueCheck : ContentCheck
{
    public override string Rule => "Every actor, expression, position and text that a dialogue tree names exists.";

    public override void Run(ContentReport report)
    {
        report.ForEach<Statement>((path, statement) =>
        {
            if (statement.Key.Length > 0 && report.KnowsLineOf(statement) && !Language.Has(statement.Key))
                report.Add(path, statement, "", $"there is no text '{statement.Key}': add it to a file in texts/");
        });
        report.ForEach<ActorPositionDefault>((path, position) =>
        {
            if (position.Source == null && report.KnowsLineOf(position))
                report.Add(path, position, "", $"the NodeSettings have no position '{position.SourceName}'");
        });
        report.ForEach<DialogueNode>((path, node) =>
        {
            foreach (var actor in node.ActorNames)
                if (actor != DialogueTree.Self && node.Tree.Actor(actor) == null)
                    report.Add(path, node, "", $"the tree has no actor '{actor}'{NearestNames.Hint(actor, node.Tree.Actors.Keys)}");
            if (node is StatementNode line)
                CheckExpression(line.Actor, line.Expression);
            else if (node is ActorSetExpression change)
                change.Expressions.ForEach(entry => CheckExpression(entry.ActorName, entry.Expression));

            void CheckExpression(string actor, string expression)
            {
                if (expression.Length > 0 && node.Tree.Actor(actor) is IDialogueActorWithExpressions moods && Array.IndexOf(moods.GetExpressions(), expression) < 0)
                    report.Add(path, node, "", $"{actor} has no expression '{expression}'{NearestNames.Hint(expression, moods.GetExpressions())}");
            }
        });
    }
}
