/*
 * Checks that a changed format demands a higher version once a description of the formats has been
 * published, while added files do not.
 */
using System.Text;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class FormatsTests
{
    private static readonly SourceFile scene = Write("Tivane/View/A.scene", """<Object><StandardButton onClick="#A.OnClose" /></Object>""");

    [Fact]
    public void Only_changed_formats_require_a_new_version_after_publishing()
    {
        // The line break at the end must not count as a difference.
        var published = Formats.Describe("1.0", [scene]) + "\r\n";
        Assert.Empty(Formats.FindMistakes(published, "1.0",
            [scene, Write("Tivane/View/B.scene", scene.Text), Write("Server/Card.txt", "CardId\n1"), Write("Songs/new.song", "#A.Other")]));
        // Same path, but another name in onClick: a mistake under version 1.0, none under 1.1.
        var changed = Write(scene.Path, scene.Text.Replace("OnClose", "OnHelp"));
        Assert.Contains("Raise the version", Assert.Single(Formats.FindMistakes(published, "1.0", [changed])).Message);
        Assert.Empty(Formats.FindMistakes(published, "1.1", [changed]));
    }

    private static SourceFile Write(string path, string text) => new(path, path, Encoding.UTF8.GetBytes(text));
}
