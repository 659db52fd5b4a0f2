namespace Vantor.Engine;

/// <summary>Works something out once for a template read from designer data, so that every copy has it already.</summary>
public interface ITemplateLoaded
{
    /// <summary>
    /// The whole template is built and its fields are filled; no callback has run. Throw a <see cref="FormatException"/> that says
    /// what designers should mend.
    /// </summary>
    void TemplateLoaded();
}
