using System.Globalization;

namespace Tivane.Engine;

/// <summary>Replaces the advertising measurement on a desktop: sends nothing, and only writes the events to a journal file.</summary>
public sealed class DesktopAttribution : IAttribution
{
    private AttributionConfiguration? configuration;

    public Journal Journal { get; } = new("events");

    public bool IsEnabled { get => field && configuration is not null; set; }

    public void Start(AttributionConfiguration configuration) => this.configuration = configuration;

    public void Track(AttributionEvent trackedEvent)
    {
        var line = $"{configuration!.Environment} {trackedEvent.Token}";
        if (trackedEvent.Revenue is { } revenue) line += string.Create(CultureInfo.InvariantCulture, $" revenue {revenue} {trackedEvent.Currency}");
        if (trackedEvent.TransactionId.Length > 0) line += $" transaction {trackedEvent.TransactionId}";
        Journal.Write(line);
    }
}
