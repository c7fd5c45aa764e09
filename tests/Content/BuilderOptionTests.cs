/*
 * Calls the content builder's entry point with options in unusual places and checks the exit code,
 * and that no folder named like an option was created.
 */
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class BuilderOptionTests
{
    [Theory]
    [InlineData(0, "sheets", "--help")]
    [InlineData(1, "sheets", "--all")]
    [InlineData(1, "listen", "sounds", "-v")]
    [InlineData(1, "build", "--timng")]
    public void The_content_builder_does_not_take_an_option_for_a_folder_name(int code, params string[] arguments)
    {
        Assert.Equal(code, typeof(Builder).Assembly.EntryPoint!.Invoke(null, [arguments]));
        Assert.False(Directory.Exists(arguments[1]));
    }
}
