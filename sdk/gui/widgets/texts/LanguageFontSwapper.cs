namespace Vantor.SDK;

/// <summary>Gives texts the fonts that <see cref="LanguageFontSwapperSettings"/> have for the player's language.</summary>
public class LanguageFontSwapper : LanguageReciever
{
    [Stored] Text[] possibleTargets = [];
    OrignalState[] RevertInfo = [];
    bool isSwapped;

    public Text[] TargetTexts => possibleTargets;

    public override void ChangedLanguage(LanguageCode _code)
    {
        if (isSwapped)
            for (var i = RevertInfo.Length - 1; i >= 0; i--)
                RevertInfo[i].DoRevert();
        var info = LanguageFontSwapperSettings.GetInfo(_code);
        isSwapped = info != null;
        if (!isSwapped)
            return;
        if (RevertInfo.Length != possibleTargets.Length)
            RevertInfo = Array.ConvertAll(possibleTargets, text => new OrignalState(text));
        for (var i = possibleTargets.Length - 1; i >= 0; i--)
            if (possibleTargets[i] != null && Array.FindLast(info.Swaps, swap => swap.Source == possibleTargets[i].Font) is { } found)
                Apply(found, possibleTargets[i]);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        ChangedLanguage(Language.CurrentLanguage);
    }

    public static void Apply(LanguageFontSwapperSettings.SwapTarget swap, Text text)
    {
        text.Font = swap.Target;
        if (swap.fontResize > 0)
            text.FontSize = (int)(swap.fontResize * text.FontSize);
        text.LineSpacing *= swap.spacingResize;
        text.RichText |= swap.enrichText;
    }

    /// <summary>How a text looked before.</summary>
    public class OrignalState
    {
        readonly Text Target;
        readonly Font Font;
        readonly int size;
        readonly float spacing;
        readonly bool rich;

        public OrignalState(Text _text)
        {
            if (_text != null)
                (Target, Font, size, spacing, rich) = (_text, _text.Font, _text.FontSize, _text.LineSpacing, _text.RichText);
        }

        public void DoRevert()
        {
            if (Target != null)
                (Target.Font, Target.FontSize, Target.LineSpacing, Target.RichText) = (Font, size, spacing, rich);
        }
    }
}
