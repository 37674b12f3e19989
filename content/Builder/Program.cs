using Brindlemor.Content;

if (args is not [var sources, var output])
{
    Console.Error.WriteLine("usage: Brindlemor.Content SOURCES OUTPUT");
    return 2;
}

var problems = ContentBuild.Run(new ContentSources(sources), output);
foreach (var problem in problems) Console.Error.WriteLine(problem);
return problems.Count == 0 ? 0 : 1;
