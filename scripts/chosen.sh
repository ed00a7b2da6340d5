# Used by ./check --changed: chooses the tests that belong to the changed files.

# Tests of all layouts, tables, texts and other declarations. They always run, because they find mistakes of every feature.
walkers="LayoutsTests AllTablesTests NamesTests Tests.DataTests FoundationsTests TextKeysTests WindowsAliveTests JumpTests ScriptReachTests"

# The test classes in these files or folders.
classes() { grep -rhoE '^public (sealed |static |partial )*class \w+Tests\b' --include='*.cs' "$@" 2>/dev/null | awk '{ print $NF }'; }

changed_files() {
  { git diff --name-only "$(git merge-base main HEAD 2>/dev/null || echo HEAD)"; git ls-files --others --exclude-standard; } | sort -u
}

# The test classes of a feature. Their folder has the same name as that of the feature. If there is none, takes the folder above.
of_folder() {
  local folder; folder=$(dirname "$1x")
  while [ ! -d "tests/Client.Tests/$folder" ] && [ "$folder" != . ]; do folder=$(dirname "$folder"); done
  [ "$folder" = . ] || classes "tests/Client.Tests/$folder"
}

# The test classes whose files contain the name of this class: `tests_naming KnapSackWin`.
tests_naming() {
  local found
  found=$(grep -rlw --include='*.cs' -- "$1" tests/Client.Tests 2>/dev/null) || return 0
  # If many files contain it, most of their tests have nothing to do with the change.
  [ "$(wc -l <<<"$found")" -le 12 ] && classes $found
}

# The source file of a client class. Its folder tells the feature of a layout or a table.
file_of_class() { find src/Client -name "$1.cs" | head -n 1; }

# Prints the names of the tests to run, or "everything" if code that all features use has changed.
tests_of_change() {
  local file name source
  while read -r file; do
    name=$(basename "$file"); name=${name%%.*}
    case $file in
      src/Client/Config/TableList.cs) ;;
      src/Groundwork/* | src/Client/Core/* | src/Client/Config/* | src/Client/Net/* | src/Client/Assets/* | src/Client/UI/Framework/* | tests/Shared/*)
        echo everything; return ;;
      src/PracticeWorld/Features/*) of_folder "${file#src/PracticeWorld/Features/}"; tests_naming "$name" ;;
      src/PracticeWorld/Dungeons/*) of_folder Dungeons/; tests_naming "$name" ;;
      src/PracticeWorld/Story/*) of_folder Quests/ ;;
      src/PracticeWorld/*) echo everything; return ;;
      src/Client/*) of_folder "${file#src/Client/}"; tests_naming "$name" ;;
      assets/ui/*) source=$(file_of_class "$name"); [ -n "$source" ] && of_folder "${source#src/Client/}"; tests_naming "$name" ;;
      # A table is config/Store.txt, or a file of a feature in a folder of its name: config/Store/Bargains.txt.
      assets/config/*)
        name=${file#assets/config/}; name=${name%%/*}; name=${name%%.*}
        source=$(file_of_class "${name}Config"); [ -n "$source" ] && of_folder "${source#src/Client/}"
        tests_naming "${name}Config" ;;
      tests/*.cs) classes "$file" ;;
    esac
  done < <(changed_files)
  printf '%s\n' $walkers
}

# Prints the lines of this branch that are too long to review. Fails if there are any.
long_lines() {
  git diff -U0 "$(git merge-base main HEAD 2>/dev/null || echo HEAD)" -- '*.cs' | awk '
    /^\+\+\+ / { file = substr($0, 7) } /^@@/ { split($3, at, ","); line = substr(at[1], 2) - 1 }
    /^\+/ && !/^\+\+\+/ { line++; if (length($0) > 151) { found = 1; print "  over 150 characters: " file ":" line } }
    END { exit found }'
}
